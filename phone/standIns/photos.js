// The camera, the photo library and the picture tools. A test sets what they answer.
const mockNeverAsked = async () => ({ status: 'undetermined', granted: false, canAskAgain: true, expires: 'never' });

jest.mock('expo-image-picker/src/ExponentImagePicker', () => ({
  getCameraPermissionsAsync: jest.fn(mockNeverAsked),
  requestCameraPermissionsAsync: jest.fn(mockNeverAsked),
  launchCameraAsync: jest.fn(),
  launchImageLibraryAsync: jest.fn(),
}));

jest.mock('../../node_modules/expo-media-library/src/ExpoMediaLibraryNext', () => {
  /** What the library holds, the newest first. Each record also names its `album`. */
  const assets = [];

  class Query {
    found = assets;
    start = 0;
    count = Number.POSITIVE_INFINITY;
    within = (field, values) => Object.assign(this, { found: this.found.filter((one) => values.includes(one[field])) });
    album = ({ id }) => this.within('album', [id]);
    orderBy = () => this;
    offset = (start) => Object.assign(this, { start });
    limit = (count) => Object.assign(this, { count });
    exeForMetadata = async () => this.found.slice(this.start, this.start + this.count);
  }

  class Asset {
    static create = jest.fn(async () => ({}));
    constructor(id) {
      this.id = id;
    }
    async getUri() {
      return assets.find(({ id }) => id === this.id).uri;
    }
  }

  class Album {
    static getAll = async () => [...new Set(assets.map(({ album }) => album))].map((id) => new Album(id));
    constructor(id) {
      this.id = id;
    }
    async getTitle() {
      return this.id;
    }
  }

  return {
    assets,
    Query,
    Asset,
    Album,
    addListener: jest.fn(() => ({ remove() {} })),
    getPermissionsAsync: jest.fn(mockNeverAsked),
    requestPermissionsAsync: jest.fn(mockNeverAsked),
  };
});

jest.mock('expo-image-manipulator/src/NativeImageManipulatorModule', () => ({ manipulate: jest.fn() }));

jest.mock('expo-haptics/src/ExpoHaptics', () => ({
  notificationAsync: jest.fn(async () => {}),
  impactAsync: jest.fn(async () => {}),
}));
