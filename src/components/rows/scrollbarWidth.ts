/** What a list's scrollbar takes of its width. A phone lays it over the rows. */
export const scrollbarWidth = () => 0;
