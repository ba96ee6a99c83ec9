/** The light of an hour: what it does to the sky, to far things and to near ones. */
export interface Light {
  /** From the zenith to the horizon. */
  readonly sky: readonly [string, string, string];
  /** From the highest cloud to the lowest. */
  readonly clouds: readonly [string, string];
  readonly sun: string;
  /** What distance fades into. */
  readonly haze: string;
  /** The colour of near things that stand against the light. */
  readonly shade: string;
  /** Whether the sun or moon stands low. */
  readonly low: boolean;
  /** Whether stars and lamps show. */
  readonly dark: boolean;
}

export const dawn: Light = {
  sky: ['#5b86b8', '#c9c3d6', '#fbdcc4'],
  clouds: ['#e9dfe8', '#fbc6b4'],
  sun: '#fff3d6',
  haze: '#f3d3c6',
  shade: '#2f4a5c',
  low: true,
  dark: false,
};

export const day: Light = {
  sky: ['#2a6fb5', '#6fb0dd', '#d6ecf5'],
  clouds: ['#ffffff', '#f3f7fb'],
  sun: '#fffbe8',
  haze: '#b9d8e8',
  shade: '#1f4a45',
  low: false,
  dark: false,
};

export const golden: Light = {
  sky: ['#4a6fa0', '#e0a978', '#ffe0a0'],
  clouds: ['#d9a79a', '#ffdca6'],
  sun: '#fff2c0',
  haze: '#f6c48a',
  shade: '#3a2a33',
  low: true,
  dark: false,
};

export const sunset: Light = {
  sky: ['#2b3f7c', '#a0719c', '#ff9d6c'],
  clouds: ['#6f6ba0', '#ff9a78'],
  sun: '#ffe3a8',
  haze: '#e88a74',
  shade: '#231d3a',
  low: true,
  dark: false,
};

export const dusk: Light = {
  sky: ['#141c46', '#4b4a8c', '#e39aa0'],
  clouds: ['#3a3f78', '#b8749a'],
  sun: '#ffd9c4',
  haze: '#8f7aa8',
  shade: '#12142e',
  low: true,
  dark: true,
};

export const night: Light = {
  sky: ['#050b22', '#0e2148', '#28508a'],
  clouds: ['#1a2c54', '#3a5c92'],
  sun: '#f4f6ff',
  haze: '#2f5688',
  shade: '#040a1a',
  low: false,
  dark: true,
};

export const misty: Light = {
  sky: ['#8fa6ae', '#bccacb', '#e6e8e0'],
  clouds: ['#dfe6e6', '#f1f2ec'],
  sun: '#ffffff',
  haze: '#dde3df',
  shade: '#27393b',
  low: false,
  dark: false,
};

export const winter: Light = {
  sky: ['#5c8fc4', '#b4cfe6', '#fde4dc'],
  clouds: ['#f4f7fc', '#fbd9d4'],
  sun: '#fff6e8',
  haze: '#d5e0ef',
  shade: '#2a4360',
  low: true,
  dark: false,
};
