/** The requests under way and the failed ones, each under its path. Requests that share a path share one entry. */
export interface RequestsState {
  /** Path to the activity that started the request, or true. */
  readonly onGoing: Readonly<Record<string, string | true | undefined>>;
  readonly errored: Readonly<Record<string, { readonly activity?: string; readonly error: unknown } | true>>;
}

export const requests: RequestsState = { onGoing: {}, errored: {} };
