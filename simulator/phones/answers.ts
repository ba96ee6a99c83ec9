// What the sample people have answered long ago, in the form in which the app stores it on their phones.
import { applicant, family, neighbour, stranger } from '../family';

/** The version of the privacy statement that they have accepted. */
const PRIVACY_STATEMENT = '1';

const slices = {
  privacyStatement: {
    privacyStatementByUserId: Object.fromEntries(
      [...family, applicant, neighbour, stranger].map(({ id }) => [id, PRIVACY_STATEMENT]),
    ),
    privacyStatementShow: false,
    updateVersionErrored: false,
  },
  // They have nine albums, import from two clouds, and post to the family's feed.
  engagements: {
    albums: { organizeAlbum: true },
    hamburgerMenu: { syncCloudStorage: true },
    kinfoldView: { postMemory: true },
  },
};

const texts = Object.entries(slices).map(([name, slice]) => [name, JSON.stringify(slice)]);

export const answeredLongAgo = { root: JSON.stringify(Object.fromEntries(texts)) };
