/** A phone always has a share sheet, which copies too. */
export const copyText: ((text: string) => Promise<boolean>) | undefined = undefined;
