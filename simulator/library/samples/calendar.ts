import type { SceneName } from '../drawing/picture';
import type { Place } from '../items';

/** A time of the year when the family takes more photos than usual, and always of the same kind. */
export interface Occasion {
  readonly name: string;
  /** Month and day, both from 1. */
  readonly starts: readonly [month: number, day: number];
  readonly days: number;
  readonly photosADay: number;
  readonly scenes: readonly SceneName[];
  readonly place?: Place;
  /** Takes place in even or in odd years only. */
  readonly years?: 'even' | 'odd';
}

export const towns = [
  { city: 'Copenhagen', latitude: 55.6761, longitude: 12.5683, altitude: 9 },
  { city: 'Greenwich', latitude: 51.4779, longitude: 0, altitude: 46 },
  { city: 'Kiruna', latitude: 67.8558, longitude: 20.2253, altitude: 530 },
  { city: 'Leksand', latitude: 60.7303, longitude: 14.9999, altitude: 178 },
  { city: 'Stockholm', latitude: 59.3326, longitude: 18.0649, altitude: 28 },
  { city: 'Uppsala', latitude: 59.8586, longitude: 17.6389, altitude: 15 },
  { city: 'Visby', latitude: 57.6348, longitude: 18.2948, altitude: 20 },
  { city: 'Zermatt', latitude: 46.0207, longitude: 7.7491, altitude: 1608 },
];

const coast = { city: 'Visby', province: 'Gotland', country: 'Sweden' };
const alps = { city: 'Zermatt', province: 'Valais', country: 'Switzerland' };
const home = { city: 'Uppsala', province: 'Uppland', country: 'Sweden' };

const everyday: Omit<Occasion, 'starts' | 'days'> = {
  name: 'Everyday',
  photosADay: 0.25,
  scenes: ['garden', 'stillLife', 'forest', 'meadow', 'lake'],
  place: home,
};

const occasions: readonly Occasion[] = [
  {
    name: 'Winter holidays',
    starts: [2, 12],
    days: 7,
    photosADay: 3,
    scenes: ['snowfall', 'mountains', 'camp'],
    place: alps,
  },
  { name: "Elin's birthday", starts: [3, 21], days: 1, photosADay: 7, scenes: ['birthday', 'balloons'], place: home },
  { name: 'Spring in the garden', starts: [4, 18], days: 4, photosADay: 2, scenes: ['garden', 'meadow'], place: home },
  {
    name: 'Weekend in Copenhagen',
    starts: [5, 16],
    days: 3,
    photosADay: 5,
    scenes: ['harbour', 'city', 'harbour'],
    place: { city: 'Copenhagen', province: 'Zealand', country: 'Denmark' },
  },
  {
    name: 'Midsummer',
    starts: [6, 20],
    days: 2,
    photosADay: 5,
    scenes: ['meadow', 'lake', 'garden'],
    place: { city: 'Leksand', province: 'Dalarna', country: 'Sweden' },
  },
  {
    name: 'Summer by the sea',
    starts: [7, 9],
    days: 14,
    photosADay: 3,
    scenes: ['beach', 'sea', 'harbour', 'sea'],
    place: coast,
    years: 'odd',
  },
  {
    name: 'Summer in the mountains',
    starts: [7, 9],
    days: 14,
    photosADay: 3,
    scenes: ['mountains', 'lake', 'camp', 'meadow'],
    place: alps,
    years: 'even',
  },
  { name: "Nils's birthday", starts: [8, 27], days: 1, photosADay: 7, scenes: ['balloons', 'birthday'], place: home },
  {
    name: 'Autumn walks',
    starts: [10, 4],
    days: 8,
    photosADay: 1.5,
    scenes: ['forest', 'lake', 'mountains'],
    place: { city: 'Kiruna', province: 'Lapland', country: 'Sweden' },
  },
  {
    name: 'Christmas',
    starts: [12, 23],
    days: 4,
    photosADay: 3,
    scenes: ['snowfall', 'stillLife', 'snowfall'],
    place: home,
  },
  {
    name: "New Year's Eve",
    starts: [12, 31],
    days: 1,
    photosADay: 5,
    scenes: ['fireworks', 'city', 'fireworks'],
    place: { city: 'Stockholm', province: 'Stockholm', country: 'Sweden' },
  },
];

/** What the family does on a day. */
export function occasionOf(date: Date): Omit<Occasion, 'starts' | 'days'> {
  const year = date.getUTCFullYear();
  const found = occasions.find(({ starts: [month, day], days, years }) => {
    const passed = (date.getTime() - Date.UTC(year, month - 1, day)) / 86_400_000;
    return passed >= 0 && passed < days && years !== (year % 2 ? 'even' : 'odd');
  });
  return found ?? everyday;
}
