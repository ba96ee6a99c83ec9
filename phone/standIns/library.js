// The photo library, as the packages' Kotlin and Swift read it. `phone/items.js` fills it.
const { randomUUID: mockRandomUUID } = require('node:crypto');

/** What is made anew for each call is left in the app's folder for such files. */
function mockMadeFile(extension, content) {
  const { File } = require('expo-file-system');
  const file = new File(`file:///mock/tmp/${mockRandomUUID()}.${extension}`);
  file.create({ intermediates: true });
  file.write(content);
  return file.uri;
}

/** What an iPhone that saves room has at hand of a video in the cloud. */
function mockSmaller(asset) {
  asset.smaller ??= mockMadeFile('medium.MP4', 'A smaller one');
  return asset.smaller;
}

jest.mock('../../node_modules/expo-media-library/src/ExpoMediaLibraryNext', () => {
  const { Platform } = require('react-native');
  const isIOS = Platform.OS === 'ios';
  const hasLine = (file, line) =>
    require('../sources').mockHas(`expo-media-library/ios/next/objects/asset/${file}.swift`, line);
  const wantsWhole = (file) => hasLine(file, 'options.deliveryMode = .highQualityFormat');
  const readsHalves = hasLine('LivePhotoVideoUriExtractor', 'PHAssetResource.assetResources(for: asset)');
  const neverAsked = async () => ({ status: 'undetermined', granted: false, canAskAgain: true, expires: 'never' });

  /** What the library holds, the newest first. */
  const assets = [];
  const findAsset = (test, what) => {
    const found = assets.find(test);
    if (!found) throw new Error(`${what} could not be found`);
    return found;
  };

  class Query {
    tests = [];
    orders = [];
    start = 0;
    count = Number.POSITIVE_INFINITY;
    within(field, values) {
      this.tests.push((one) => values.includes(one[field]));
      return this;
    }
    album({ id }) {
      return this.within('album', [id]);
    }
    /** What lacks the field comes before the lowest value. */
    orderBy({ key, ascending }) {
      const valueOf = (one) => one[key] ?? Number.NEGATIVE_INFINITY;
      const compare = (one, other) => Number(valueOf(one) > valueOf(other)) - Number(valueOf(one) < valueOf(other));
      this.orders.push((one, other) => (ascending ? compare(one, other) : compare(other, one)));
      return this;
    }
    offset(start) {
      return Object.assign(this, { start });
    }
    limit(count) {
      return Object.assign(this, { count });
    }
    async exeForMetadata() {
      const found = assets.filter((one) => this.tests.every((test) => test(one)));
      return found
        .sort((one, other) => this.orders.reduce((so, order) => so || order(one, other), 0))
        .slice(this.start, this.start + this.count)
        .map(({ id, filename, mediaType, creationTime, modificationTime }) => {
          return { id, filename, mediaType, creationTime, modificationTime };
        });
    }
  }

  class Asset {
    static create = jest.fn(async () => ({}));
    constructor(id) {
      this.id = id;
    }
    /** By an address of the phone's own storage, Android finds nothing on a memory card. */
    get record() {
      // Of two calls at once, an iPhone's second frees what the first has found, which may still be reading it.
      if (isIOS && this.isAsked) throw new Error('The app may have crashed');
      this.isAsked = true;
      Promise.resolve().then(() => (this.isAsked = false));
      const volume = /external_primary/;
      const isOnCard = ({ file }) => !file.startsWith('file:///storage/emulated/');
      const isMeant = (one) => one.id.replace(volume, 'external') === this.id.replace(volume, 'external');
      return findAsset((one) => isMeant(one) && !(volume.test(this.id) && isOnCard(one)), `Asset ${this.id}`);
    }
    /** The list above tells the name under which the phone keeps the file. */
    async getFilename() {
      const { originalName, filename } = this.record;
      return originalName ?? filename;
    }
    async getCreationTime() {
      return this.record.creationTime;
    }
    async getMediaType() {
      return this.record.mediaType;
    }
    async getMediaSubtypes() {
      return this.record.subtypes ?? [];
    }
    async getIsInCloud() {
      const { isInCloud, isSmall } = this.record;
      return !!isInCloud || (!!isSmall && wantsWhole('Asset'));
    }
    /** Of a video that was cut it is the original. */
    async getUri() {
      const { file, edits, mediaType, isInCloud, isClosed, isSmall } = this.record;
      if (isInCloud && isInCloud !== 'reachable')
        throw new Error('Missing AVAsset for video, or content editing input for image');
      if (isIOS && isClosed) return file.replace('/Media/', '/Closed/');
      if (isIOS && isSmall && !wantsWhole('UriExtractor')) return mockSmaller(this.record);
      if (mediaType === 'video') return isIOS ? `${file}#fragment` : file;
      return edits ?? file;
    }
    /** Each call makes another copy. What somebody has made a loop of can no longer be shown as a live photo. */
    async getLivePhotoVideoUri() {
      const { motion, isInCloud, isLoop } = this.record;
      return motion && !isInCloud && (!isLoop || readsHalves) ? mockMadeFile('MOV', motion) : null;
    }
  }

  class Album {
    static async getAll() {
      return [...new Set(assets.map(({ album }) => album))].map((id) => new Album(id));
    }
    constructor(id) {
      this.id = id;
    }
    /** On Android it is the folder's name, which the top of a storage lacks. */
    async getTitle() {
      const { file } = findAsset(({ album }) => album === this.id, `Album ${this.id}`);
      if (isIOS) return this.id;
      const path = decodeURIComponent(file).replace(/^file:\/\/|\/[^/]*$/g, '');
      if (/^\/storage\/(emulated\/\d+|[^/]+)$/.test(path)) throw new Error(`Album with ID=${this.id} does not exist`);
      return path.slice(path.lastIndexOf('/') + 1);
    }
  }

  return {
    assets,
    Query,
    Asset,
    Album,
    addListener: jest.fn(() => ({ remove() {} })),
    getPermissionsAsync: jest.fn(neverAsked),
    requestPermissionsAsync: jest.fn(neverAsked),
    presentPermissionsPicker: jest.fn(async () => {}),
  };
});

// The package's older form tells the file that a player would get, and the file package copies the one that counts.
function mockFinder() {
  const { assets } = require('../../node_modules/expo-media-library/src/ExpoMediaLibraryNext');
  return (wanted) => assets.find(({ id }) => id === wanted);
}

jest.mock('../../node_modules/expo-media-library/src/ExpoMediaLibrary', () => {
  const find = mockFinder();
  return {
    getAssetInfoAsync: jest.fn(async (id) => {
      const asset = find(`ph://${id}`) ?? {};
      const { file, edits, subtypes, isInCloud, isSmall } = asset;
      if (!file) return null;
      if (isInCloud) return { id };
      // A video in slow motion is put together anew, and its address has no scheme.
      if (subtypes.includes('highFrameRate')) return { id, localUri: mockMadeFile('mov', id).slice('file://'.length) };
      return { id, localUri: isSmall ? mockSmaller(asset) : (edits ?? file) };
    }),
  };
});

jest.mock('expo-file-system/legacy', () => {
  const find = mockFinder();
  return {
    copyAsync: jest.fn(async ({ from, to }) => {
      const { File } = require('expo-file-system');
      const { file, edits, isInCloud } = find(from) ?? {};
      if (!file || isInCloud || new File(to).exists) throw new Error(`Failed to copy ${from}`);
      await new File(edits ?? file).copy(new File(to));
    }),
    getFreeDiskStorageAsync: async () => 400_000_000,
  };
});
