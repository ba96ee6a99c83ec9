import { expect, test } from 'vitest';
import { giveSize } from '@/app/testing/startScreens';
import { startCounting } from '@/app/testing/starts/startCounting';
import type { FileRecord, PostRecord } from '@/store/state/content/records';
import { owner, partner } from '../../../../simulator/family';

type Counting = Awaited<ReturnType<typeof startCounting>>;
/** What the person does, and the events that follow, with those of their attributes that tell the most. */
type Step = readonly [() => unknown, ...(readonly [string, object?])[]];

const PHOTOS = { Photos: 'YES', Videos: 'NO', 'Photos & Videos': 'NO' };

async function withFiles({ app }: Counting): Promise<Step[]> {
  const { detailView, files, privateShare, ui } = app.actions;
  const add = async (kind: 'folder' | 'photo' | 'video', name: string) =>
    (await app.controls.addItem({ kind, name, folder: 'Trip' })).id;
  const trip = await app.controls.addItem({ kind: 'folder', name: 'Trip' });
  const [photo, video, folder] = [await add('photo', 'a.jpg'), await add('video', 'b.mp4'), await add('folder', 'c')];
  await app.dispatch(files.onFolderSelected(trip.id));
  const none = { Music: 'NO', Document: 'NO', Other: 'NO' };
  return [
    [
      async () => {
        await app.dispatch(privateShare.onSetPrivateShareIDs([photo, video, folder]));
        await app.dispatch(privateShare.onPrivateShareInitialize());
        await app.dispatch(privateShare.onPrivateShareAddEmails(`aunt@example.com AUNT@example.com ${partner.email}`));
      },
      [
        'Private Sharing',
        {
          ...none,
          Photos: 'YES',
          Videos: 'YES',
          'Photos & Videos': 'YES',
          'Number of files': '2',
          'Number of folders': '1',
          'Number of email addresses': '2',
        },
      ],
    ],
    [
      () => app.dispatch(ui.onGetLinkPressed([photo])),
      ['notification_rating_criteria', { file_shared: 'yes', usb_slurp_completed: 'no' }],
      ['Public Sharing', { ...none, ...PHOTOS, 'Number of files': '1', 'Number of folders': '0' }],
    ],
    [
      () => app.dispatch(detailView.onSaveToCameraRoll(app.state.files.get(photo) as FileRecord)),
      ['Save to Camera Roll', { type: '.jpg' }],
    ],
    [() => app.dispatch(ui.onOpenLinkPressed(photo, 'image/jpeg')), ['Open-In', { type: '.jpg' }]],
    [
      () => app.dispatch(files.onRenameFile({ id: video, name: 'b.mp4', mimeType: 'video/mp4', newName: 'd.mp4' })),
      ['Action rename file', { typeOfFile: 'video' }],
    ],
    [
      () => app.dispatch(files.onDeleteMultipleSelected([photo, folder], trip.id)),
      ['Action delete file', { amountOfDeletedFiles: '2', photos: 'YES', folders: 'YES', videos: 'NO', other: 'NO' }],
    ],
    [() => app.dispatch(files.onSearchStringChanged('lake')), ['Action start search']],
  ];
}

async function withAnAlbum({ app }: Counting): Promise<Step[]> {
  const { albums, albumShare } = app.actions;
  const [one = '', two = '', three = ''] = app.state.media.files?.map(({ id }) => id) ?? [];
  async function open() {
    const { id = '' } = (await app.controls.readAlbums({})).find(({ name }) => name === 'New') ?? {};
    await app.dispatch(albums.onOpenAlbum(id), albums.onGetAlbumData({ id }), albums.onMediaGetAlbumFiles({ id }));
    await app.dispatch(albumShare.onAlbumShareInit(id));
  }
  async function removeGuests() {
    await app.dispatch(albumShare.onAlbumShareInit(app.state.albums.selectedAlbumId));
    const { fileGroupPermissions } = app.state.albumShare.sharedWithUsersInfo;
    const guests = fileGroupPermissions.filter(({ entity }) => entity.id !== owner.id);
    await app.dispatch(...guests.map(albumShare.onAlbumShareRemovePermission));
  }
  return [
    [
      () => app.dispatch(albums.onCreatingAlbumMode(true), albums.onCreateAlbum('New', one, [one, two], 'Photos')),
      ['Action create album', { ...PHOTOS, Source: 'Photos', 'Total number of files': '2' }],
    ],
    [open],
    [
      () => app.dispatch(albums.onAddFilesToAlbum([three])),
      ['Action add content to album', { 'Total number of files': '3' }],
    ],
    [() => app.dispatch(albums.onDeleteFilesFromAlbum([two])), ['Action delete content from album', PHOTOS]],
    [
      () => app.dispatch(albums.onMediaEditAlbum({ name: 'Newer' })),
      ['Action edit album', { 'Rename album': 'YES', 'Edit cover photo': 'NO' }],
    ],
    [
      () => app.dispatch(albumShare.onAlbumShareAddEmails(partner.email)),
      ['Invite to album', { 'Number of email addresses': '1', 'Public Link': 'NO' }],
    ],
    [removeGuests, ['Remove user from album', PHOTOS]],
    [() => app.dispatch(albums.onGetAlbumShareLink()), ['Get link for album', PHOTOS]],
    [
      () => app.dispatch(albums.onGetAlbumShareLink({ appTheme: true, count: 2, photos: 2, videos: 0 })),
      ['Share with love', { Type: 'fathers-day', Album: 'YES', Count: '2' }],
      ['Get link for album'],
    ],
    [() => app.dispatch(albums.onRemoveAlbumShareLinks()), ['Delete link for album', PHOTOS]],
    [() => app.dispatch(albums.onDeleteAlbum()), ['Action delete album', { 'Cover photo': 'Custom' }]],
  ];
}

async function withAPost({ app }: Counting): Promise<Step[]> {
  const { familyTab, interactions } = app.actions;
  const ids = app.state.media.files?.slice(0, 2).map(({ id }) => id) ?? [];
  const post = () => app.state.familyTab.posts.posts?.[0] as PostRecord;
  const like = () => [post().id, 'love', 'activity', owner.id, post()] as const;
  const photo = () => app.state.files.get(ids[0] ?? '') as FileRecord;
  async function comment(itemInfo: PostRecord | FileRecord, fileID?: string) {
    const item = { fileGroupID: post().id, fileID };
    await app.dispatch(interactions.onInteractionsViewVisibility(true, { ...item, sceneName: 'activity' }));
    await app.dispatch(interactions.onCreateComment({ ...item, newComment: 'Lovely', itemInfo }));
  }
  const commentId = () => app.box.world.box.content.groups.get(post().id)?.comments[0]?.id ?? '';
  const likePhoto = () =>
    interactions.onCreateFileInFileGroupReaction(
      post().id,
      photo().id,
      'love',
      'activity',
      owner.id,
      undefined,
      photo(),
    );
  return [
    [
      () => app.dispatch(familyTab.onPostToFamily('Photos tab', ids)),
      ['Family Sharing', { ...PHOTOS, 'Number of files': '2', Source: 'Photos tab' }],
    ],
    [() => comment(post()), ['Comment Added', { numberOfComments: '1', numberOfFiles: '2' }]],
    [() => app.dispatch(interactions.onChangeComment(commentId(), 'Grand', post())), ['Comment Edited']],
    [() => app.dispatch(interactions.onDeleteComment(commentId(), post())), ['Comment Deleted']],
    [() => app.dispatch(interactions.onCreateFileGroupReaction(...like())), ['Like Added', { 'Number of likes': '1' }]],
    [() => app.dispatch(interactions.onDeleteFileGroupReaction(...like())), ['Like Removed']],
    [() => app.dispatch(interactions.onSetFileGroupDescription(post().id, 'Lake', post())), ['Description Added']],
    [() => comment(photo(), photo().id), ['Comment added on item', { notification: 'NO' }]],
    [() => app.dispatch(likePhoto()), ['Like added on item', { 'Photo Format': 'image/jpeg' }]],
    [
      () => app.dispatch(interactions.onSetFileDescription(photo().id, 'Lake', 'mediaView', photo())),
      ['Description added photo'],
    ],
    [() => app.dispatch(familyTab.onRemoveMemory(post().id)), ['KF Post removed', { count: '2', photos: 'YES' }]],
  ];
}

test.each([
  ['yes', true],
  ['no', false],
])('with a %s, what is done to files, an album and a post is told once each, or never', async (_, accepted) => {
  const counting = await startCounting({ edition: 'ulo' }, accepted);
  for (const stepsOf of [withAnAlbum, withAPost, withFiles]) {
    for (const [step, ...events] of await stepsOf(counting)) {
      const expected = accepted ? events.map(([name, attributes = {}]) => [name, attributes]) : [];
      expect.soft(await counting.countedBy(step, 5000)).toMatchObject(expected);
    }
  }
  if (!accepted) expect(await counting.events()).toEqual([]);
});

test('whoever adds to an album and leaves it, or deletes it, is told of with its photos', async () => {
  giveSize();
  const { app, countedBy } = await startCounting({ screens: true });
  await app.controls.addAlbum({ name: 'Lake', photos: 2 });
  await app.press('Albums', 'tab');
  await app.press(/^Lake/);
  // An ordinary mobile line.
  await app.controls.addFault({ match: '/box/', delayMs: 800 });
  const photos = { ...PHOTOS, 'Total number of files': '3' };

  const added = app.state.media.files?.at(-1)?.id ?? '';
  await app.dispatch(app.actions.albums.onAddFilesToAlbum([added]));
  await app.advance(2000);
  expect(await countedBy(app.pressBack, 7000)).toMatchObject([['Action add content to album', photos]]);

  await app.press(/^Lake/);
  await app.advance(2000);
  await app.press('Album options');
  await app.settle(() => app.phone.sheet.choose('Remove album'));
  expect(await countedBy(() => app.press('Remove'), 3000)).toMatchObject([['Action delete album', photos]]);
});

test('renaming and deleting an album that somebody else shares are told', async () => {
  const { app, countedBy } = await startCounting({ person: partner, screens: true });
  const { sharedAlbum } = app.actions;
  const id = await app.controls.addAlbum({ name: 'Garden', photos: 3 });
  await app.controls.shareItem({ item: id, receiver: partner.id, right: 'FileGroupAll' });
  await app.settle(() => app.nav.navToScene('shareTab'));
  await app.advance(1000);
  await app.press('Open Garden');
  const { album } = app.state.sharedWithMe;
  expect(await countedBy(() => app.dispatch(sharedAlbum.onSharedAlbumSetTitle('Yard')))).toEqual([
    ['Action rename shared album', {}],
  ]);
  expect(await countedBy(() => app.dispatch(sharedAlbum.onSharedAlbumDelete({ ...album })))).toEqual([
    ['Action delete shared album', {}],
  ]);
});
