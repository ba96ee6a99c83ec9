import { EolCard } from './endOfLife/views';
import { RemoteMessageCard } from './message/views';

/** What the maker has to say, for the top of a tab's list. */
export const MAKERS_CARDS = (
  <>
    <EolCard />
    <RemoteMessageCard />
  </>
);
