/** Lets the phone ask for a rating of the app, where it can. */
export type RequestReview = () => Promise<void>;
