import type { TextPair } from '../texts.ts';

interface WallpaperEntry {
  title: TextPair;
  /** Upper and lower colour: what is seen until the picture is painted. */
  colours: readonly [string, string];
  /** It comes from a site: offered only once it has been downloaded. */
  fromWeb?: boolean;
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
  carpet: { title: ['Ковёр на стене', 'Wall Carpet'], colours: ['#8a1c24', '#6a2a30'] },
  parquet: { title: ['Паркет', 'Parquet'], colours: ['#a86e3e', '#8a5630'] },
  board: { title: ['Системная плата', 'System Board'], colours: ['#12603f', '#0b4a34'] },
  glyphfall: { title: ['Падающие знаки', 'Falling Glyphs'], colours: ['#000602', '#0a3a18'] },
  nebulon: { title: ['Nebulon', 'Nebulon'], colours: ['#241046', '#6a3a3c'], fromWeb: true },
  fractal: { title: ['Фрактал', 'Fractal'], colours: ['#0c46a8', '#ffb014'], fromWeb: true },
  mercury: { title: ['Ртуть', 'Quicksilver'], colours: ['#46546e', '#c4d0e2'], fromWeb: true },
  gridsun: { title: ['Закат 2000', 'Sunset 2000'], colours: ['#5c0e70', '#08021e'], fromWeb: true },
  pool: { title: ['Бассейн', 'Swimming Pool'], colours: ['#1496c4', '#96e2ec'], fromWeb: true },
  jeans: { title: ['Джинсы', 'Jeans'], colours: ['#2e4e84', '#1c3058'], fromWeb: true },
};

/** What the user can choose: the machine's own wallpapers, and those that he has downloaded. */
export function ownWallpapers(): [id: string, entry: WallpaperEntry][] {
  const downloaded = window.appDialogs?.getDownloadedWallpapers() ?? [];
  return Object.entries(wallpapers).filter(([id, { fromWeb }]) => !fromWeb || downloaded.includes(id));
}
