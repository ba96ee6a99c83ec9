/*
 * Fills a library with what a household would have: nested folders of files, network shares or a
 * drive, and albums and posts made from its photos. Plain objects describe the folders, and lay
 * turns them into items, so the exported functions mostly choose a layout, an owner and the
 * grants. The home that addFileSystems returns can go on to addDocuments, which looks at its
 * storage to decide what still has to be shared. addMemories reads the timeline, so the photos
 * have to be in the tree before it runs.
 */
import { formerMember } from '../../family';
import type { Body, Footage, Item } from '../items';
import type { Library } from '../library';
import { type Entity, everyMember, userEntity } from '../rights';
import { office, openXml, pages, pdf, text, tune, zip } from './documents';
import { damaged } from './recordings';

// What the sample family keeps on its box besides photos.

const DAY = 86_400_000;

/** Files and folders by name. */
interface Layout {
  readonly [name: string]: Body | Layout;
}

const numbered = (count: number, make: (number: number) => [string, Body]) =>
  Object.fromEntries(Array.from({ length: count }, (_, index) => make(index + 1)));

const [C, D, E, F, G, A] = [262, 294, 330, 349, 392, 440];
const thrice = (...notes: number[]) => [...notes, ...notes, ...notes];

/**
 * A function, unlike the constant documents, because drawn and track come with the library. Each
 * note of a track lasts half a second, so sixteen notes played thrice make 16 * 3 / 2 = 24
 * seconds.
 */
const music = ({ drawn, recordings: { track } }: Library): Layout => ({
  'Lullaby.wav': tune(C, C, G, G, A, A, G),
  'Morning song.mp3': {
    ...track('morning', thrice(C, D, E, C, C, D, E, C, E, F, G, G, E, F, G, G)),
    title: 'Are You Sleeping',
    cover: drawn('meadow', 2).picture,
  },
  'Piano lesson.m4a': track('lesson', thrice(C, D, E, F, G, A, G, F, E, D, C, C), 'm4a'),
  'Spring concert.mp3': {
    ...track('concert', thrice(E, E, F, G, G, F, E, D, C, C, D, E, E, D, D, D)),
    title: 'Ode to Joy',
  },
});

/**
 * Built once when the module loads and shared by each library that is filled, so nothing may
 * change it. An empty object such as Renovation makes an empty folder.
 */
const documents: Layout = {
  Documents: {
    'Budget.ods': office('spreadsheet', 'Holiday savings'),
    'Letter to the school.odt': office('text', 'Dear Mrs Berg, Elin will be away on Friday.'),
    'Our year.odp': office('presentation', 'Our year in pictures'),
    'Party invitation.pages': pages('Nils turns seven!', 'Saturday at two, in our garden'),
    'What we agreed with the neighbours about the fence, the apple tree and the shared driveway (final).txt': text(
      'The apples belong to whoever picks them.\n',
    ),
    '京都旅行の計画.txt': text('一日目：清水寺\n二日目：嵐山\n'),
    House: { Insurance: { 'Policy.pdf': pdf('Home insurance', 'Valid until further notice') }, Renovation: {} },
    Receipts: numbered(240, (number) => [`Receipt ${number}.txt`, text(`Paid: ${number * 37} kr\n`)]),
  },
  Recipes: {
    'Cinnamon buns.pdf': pdf('Cinnamon buns', 'Flour, milk, butter, yeast, cardamom', 'Eight minutes at 225 degrees'),
    'Shopping list.csv': text('What,How much\nFlour,2 kg\nButter,500 g\n', 'text/csv'),
  },
  Dropbox: {
    'Club meeting.pptx': openXml('presentation', 'The plans for the summer'),
    'Club members.xlsx': openXml('sheet', 'Mira Lindholm'),
    'Club rules.docx': openXml('document', 'Whoever rows last locks the boathouse.'),
    'Old website.zip': zip({ 'index.html': '<h1>The Lindholms</h1>' }),
  },
  'Google Drive': {},
  'Sync from desktop (laptop)': { '.stfolder': {}, 'Bookmarks.html': text('<h1>Bookmarks</h1>', 'text/html') },
  'Packing list.txt': text('Passports\nSwimsuits\nChargers\n'),
};

const carried: Layout = {
  Scans: { 'Diploma.pdf': pdf('Diploma'), 'Letter from Grandma.pdf': pdf('Dear all,', 'the lilacs are out.') },
  'Read me.txt': text('Please give this drive back to Jonas.\n'),
};

/**
 * A folder that holds a file called "original" still counts as a folder, since that entry is an
 * object and not a function.
 */
const isBody = (entry: Body | Layout): entry is Body => typeof entry.original === 'function';

export function lay(library: Library, { id: parentID }: Item, ownerId: string, layout: Layout) {
  for (const [index, [name, entry]] of Object.entries(layout).entries()) {
    // Spreads the dates over 2 to 401 days ago, by place and name instead of chance, so an entry
    // keeps its age from run to run. Recipes, at index 1 with 7 letters, gets 2 + (37 + 77) % 400
    // = 116 days.
    const takenAt = Date.now() - (2 + ((index * 37 + name.length * 11) % 400)) * DAY;
    // Without a body the item stands for a folder. It has to exist before the next line goes
    // deeper, because its id is the parentID of what lies in it.
    const item = library.create({ name, parentID, ownerId, takenAt, body: isBody(entry) ? entry : undefined });
    if (!isBody(entry)) lay(library, item, ownerId, entry);
  }
}

/** Documents of all kinds in a folder: one of them behind a link, and one folder shared with the second person. */
export function addDocuments(library: Library, home: Item, [ownerId, partnerId]: readonly [string, ...string[]]) {
  // Has to come before the grants, which find their items by name directly under home.
  lay(library, home, ownerId, { ...documents, Music: music(library) });
  const share = (name: string, entity: Entity, value: string) =>
    library.grant({ on: (library.tree.named(home, name) as Item).id, entity, value, grantedBy: ownerId });
  share('Packing list.txt', { id: 'sample-link', type: 'cloudShare' }, 'ReadFile');
  // On a network share home.storage is set, and addFileSystems has already given everybody rights
  // to the root, so Recipes needs no grant of its own.
  if (partnerId && !home.storage) share('Recipes', userEntity(partnerId), 'ReadFile_ReadFilePerms_WriteFileChildren');
}

/** One of each kind of file that a player has to cope with. */
export function addSamples(library: Library, home: Item, ownerId: string) {
  const { video, track } = library.recordings;
  const photo = library.drawn('lake', 0);
  const stored = video(photo, 20);
  // Changes what the record says and leaves key and bytes alone, so "No codec.mp4" delivers the
  // same file as "Stored.mp4". An explicit undefined in facts overwrites the codec as well.
  const told = (facts: Partial<Footage>) => ({ ...stored, footage: { ...(stored.footage as Footage), ...facts } });
  const scale = track('scale', [C, D, E, F, G, A]);
  lay(library, home, ownerId, {
    Samples: {
      'Stored.mp4': stored,
      'Optimized.mp4': told({ hasOptimized: true }),
      'Transcoded.avi': video(photo, 20, 'mpeg4-avi'),
      'Second try.avi': video(photo, 20, 'h264-avi'),
      'Damaged.mp4': damaged(stored),
      'No codec.mp4': told({ videoCodec: undefined }),
      'Live photo.jpg': { ...photo, motion: video(photo, 3) },
      'Scale.mp3': scale,
      'Scratched.mp3': damaged(scale),
    },
  });
}

const REMARKS = ['What a day that was!', 'Can you send me the second one?', 'We have to do this again.'];

/** The newest occasions become albums and posts, which the second person has seen and liked. */
export function addMemories(library: Library, [ownerId, partnerId]: readonly [string, ...string[]]) {
  const { tree } = library;
  // A Set keeps the order of insertion, so the folders come out by their newest photo, newest
  // first.
  const folders = [...new Set(tree.timeline.slice(0, 600).map(({ parentID }) => tree.find(parentID) as Item))];
  const occasions = folders.filter((folder) => folder.ownerId === ownerId && folder.name !== 'Everyday').slice(0, 6);
  for (const [index, folder] of occasions.entries()) {
    const files = tree.children(folder).slice(0, 60);
    // Three hours after the folder's time, but not in the future: a last photo at 21:30 yesterday
    // would give 00:30 today, which may still lie ahead.
    const cTime = Math.min(Date.now(), folder.takenAt + DAY / 8);
    const album = library.createGroup({ ownerId, cTime, name: `${folder.name} ${tree.find(folder.parentID)?.name}` });
    // Authors alternate: the owner writes posts 0, 2 and 4, the partner 1, 3 and 5. Without a
    // partner the owner writes them all.
    const author = (index % 2 && partnerId) || ownerId;
    const post = library.createGroup({ ownerId: author, cTime, name: ' ', isPost: true, description: folder.name });
    for (const file of files) library.putIn(album, file);
    // Posts grow with the index, from one file in the first to at most six in the sixth.
    for (const file of files.slice(0, 1 + index)) library.putIn(post, file);
    // From here on a second person is needed, to like, to comment and to be given the first album.
    if (!partnerId) continue;
    const reader = author === ownerId ? partnerId : ownerId;
    const remark = REMARKS[index % REMARKS.length] as string;
    post.loves.add(reader);
    post.comments.push({ id: library.newId('comment'), ownerId: reader, cTime, mTime: cTime, text: remark });
    const value = 'ReadFileGroup_ReadFileGroupPerms';
    if (index === 0) library.grant({ on: album.id, entity: userEntity(partnerId), value, grantedBy: ownerId });
  }
  addOddAlbums(library, ownerId, partnerId);
  addOddPosts(library, ownerId);
}

/** How many photos make a library that has room for an album of every kind. */
const ROOMY = 200;

/** One that two people have filled, one from a cloud import, and one that has lost its cover. */
function addOddAlbums(library: Library, ownerId: string, partnerId?: string) {
  const newest = library.tree.timeline.slice(0, 3 * ROOMY);
  if (newest.length < ROOMY) return;
  const by = (id: string) => newest.filter((file) => file.ownerId === id);
  const add = (name: string, files: readonly Item[], cloudProvider?: string) => {
    const album = library.createGroup({ ownerId, name, cloudProvider, cTime: files[0]?.takenAt });
    for (const file of files) library.putIn(album, file);
    return album;
  };
  add('From the old phone', by(ownerId).slice(70, 94), 'googlePhotos');
  // The cover is cleared after add has put the files in, so that one set on the way does not
  // remain.
  add('To be printed', by(ownerId).slice(-9)).coverId = undefined;
  if (!partnerId) return;
  const { id } = add('Our favourites', [...by(ownerId).slice(20, 32), ...by(partnerId).slice(0, 12)]);
  library.grant({ on: id, entity: userEntity(partnerId), value: 'FileGroupAll', grantedBy: ownerId });
}

/** One with more files than a page brings, one of an earlier year, and one by somebody who has left. */
function addOddPosts(library: Library, ownerId: string) {
  const all = library.tree.timeline;
  if (all.length < ROOMY) return;
  const add = (author: string, description: string, files: readonly Item[], cTime = files[0]?.takenAt) => {
    const post = library.createGroup({ ownerId: author, name: ' ', isPost: true, description, cTime });
    for (const file of files) library.putIn(post, file);
  };
  add(ownerId, 'All of them, as promised', all.slice(100, 160));
  add(formerMember.id, 'Thank you for having me!', all.slice(170, 173));
  // The two oldest photos, in a post dated 400 days back. That is more than the 366 days of a leap
  // year, so it falls in an earlier calendar year on whatever day this runs.
  add(ownerId, 'Do you remember?', all.slice(-2), Date.now() - 400 * DAY);
}

/** The network shares of a box for offices: one with all rights, which is returned, one to read, and a drive. */
export function addFileSystems(library: Library, people: readonly [string, ...string[]]): Item {
  const [ownerId] = people;
  // One volume can carry several shares: Family and Archive both name volume-1. Each person gets a
  // separate grant on the root, and the layout hangs below it.
  const add = (name: string, volID: string, value: string, layout: Layout) => {
    const root = library.create({ name: `share-${name.toLowerCase()}`, ownerId, storage: 'filesystem' });
    library.fileSystems.push({ name, root, volID, isScanning: false });
    for (const id of people) library.grant({ on: root.id, entity: userEntity(id), value });
    lay(library, root, ownerId, layout);
    return root;
  };
  // Starts empty, since the caller fills it: createStock puts photos and documents here.
  const home = add('Family', 'volume-1', 'FileAll', {});
  add('Archive', 'volume-1', 'ReadFile_ReadFilePerms', { Manuals: { 'Dishwasher.pdf': pdf('Dishwasher') } });
  add('USB', 'volume-usb', 'ReadFile_ReadFilePerms_WriteFile', carried);
  return home;
}

/** A drive with a few files, open to every member. */
export function addDrive(library: Library): Item {
  const drive = library.create({ name: 'USB drive', ownerId: everyMember.id, storage: 'usb' });
  library.grant({ on: drive.id, entity: everyMember, value: 'FileAll' });
  lay(library, drive, everyMember.id, carried);
  return drive;
}
