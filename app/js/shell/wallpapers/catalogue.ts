import type { TextPair } from '../texts.ts';

export interface WallpaperEntry {
  title: TextPair;
  /** Upper and lower colour: what is seen until the picture is painted. */
  colours: readonly [string, string];
}

/** The wallpapers that the machine can paint, in the order of the list that offers them. */
export const wallpapers: Readonly<Record<string, WallpaperEntry>> = {
  clouds: { title: ['Облака', 'Clouds'], colours: ['#2e6cbe', '#a8ccee'] },
  meadow: { title: ['Летний луг', 'Summer Meadow'], colours: ['#5a98d8', '#4a8a28'] },
  sunset: { title: ['Закат на море', 'Sunset at Sea'], colours: ['#74346f', '#e08a5e'] },
  firs: { title: ['Ельник в тумане', 'Firs in the Mist'], colours: ['#9db2b8', '#2c4a4e'] },
  aurora: { title: ['Северное сияние', 'Northern Lights'], colours: ['#0a1a38', '#12605c'] },
  winter: { title: ['Зимний вечер', 'Winter Evening'], colours: ['#1c3470', '#b8d0f0'] },
  flats: { title: ['Ночной квартал', 'Blocks at Night'], colours: ['#1c1e56', '#4a3450'] },
  rain: { title: ['Дождь за окном', 'Rainy Window'], colours: ['#14182e', '#3c2a34'] },
  nebula: { title: ['Туманность', 'Nebula'], colours: ['#1a0a30', '#641e50'] },
  orbit: { title: ['На орбите', 'In Orbit'], colours: ['#02050e', '#1a4c90'] },
  reef: { title: ['Коралловый риф', 'Coral Reef'], colours: ['#4cbccc', '#0c4478'] },
  spheres: { title: ['Зеркальные шары', 'Mirror Spheres'], colours: ['#6a4a90', '#b8a090'] },
  carpet: { title: ['Ковер на стене', 'Wall Carpet'], colours: ['#8a1c24', '#6a2a30'] },
  parquet: { title: ['Паркет', 'Parquet'], colours: ['#a86e3e', '#8a5630'] },
  board: { title: ['Системная плата', 'System Board'], colours: ['#12603f', '#0b4a34'] },
  glyphfall: { title: ['Падающие знаки', 'Falling Glyphs'], colours: ['#000602', '#0a3a18'] },
};
