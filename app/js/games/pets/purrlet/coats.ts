/**
 * What the characters of the pictures mean: k outline, a fur, h its shade, b bib and muzzle, s stripes, d patches, c ears,
 * f mask, p paws, t tip of the tail, e eyes, q pupils, w their gleam, n nose, m mouth.
 */
export type Palette = Readonly<Record<string, string>>;

export interface Coat {
  id: string;
  nameRu: string;
  nameEn: string;
  fullRu: string;
  fullEn: string;
  /** The colour of its dot in the basket. */
  swatch: string;
  palette: Palette;
  secret?: boolean;
}

/** Fur of one colour; whatever differs is named after it. */
const fur = (colour: string, shade: string, outline: string, others: Palette): Palette => ({
  k: outline,
  ...Object.fromEntries([...'absdcfpt'].map((part) => [part, colour])),
  h: shade,
  q: '#14182c',
  w: '#ffffff',
  n: '#f09ab0',
  m: '#7c5c68',
  ...others,
});

const coats: Readonly<Record<string, Coat>> = {
  white: {
    id: 'white',
    nameRu: 'Снежок',
    nameEn: 'Snowy',
    fullRu: 'Снежок: белый, глаза голубые, совесть тоже',
    fullEn: 'Snowy: white, with blue eyes and a clear conscience',
    swatch: '#ffffff',
    palette: fur('#ffffff', '#d4d8ea', '#2b2338', { s: '#eceef6', e: '#58b8f0' }),
  },
  ginger: {
    id: 'ginger',
    nameRu: 'Рыжик',
    nameEn: 'Ginger',
    fullRu: 'Рыжик: полосатый, на чай пришёл со своими носками',
    fullEn: 'Ginger: a tabby who brought his own socks',
    swatch: '#f49c3c',
    palette: fur('#f49c3c', '#d07420', '#38180c', {
      b: '#fff0d8',
      s: '#c8601c',
      c: '#d07420',
      p: '#fff0d8',
      t: '#fff0d8',
      e: '#8cd048',
    }),
  },
  tuxedo: {
    id: 'tuxedo',
    nameRu: 'Фрак',
    nameEn: 'Tuxedo',
    fullRu: 'Фрак: чёрно-белый, всегда одет к ужину',
    fullEn: 'Tuxedo: black and white, always dressed for dinner',
    swatch: '#3c3c4c',
    palette: fur('#3c3c4c', '#2a2a38', '#0c0c14', { b: '#ffffff', p: '#ffffff', e: '#f4d040' }),
  },
  smoke: {
    id: 'smoke',
    nameRu: 'Дымок',
    nameEn: 'Smoky',
    fullRu: 'Дымок: серый в полоску, появляется без звука',
    fullEn: 'Smoky: a gray tabby who arrives without a sound',
    swatch: '#98a4b8',
    palette: fur('#98a4b8', '#74809a', '#20242e', { b: '#dce2ec', s: '#5c6880', p: '#dce2ec', e: '#f0c038' }),
  },
  siamese: {
    id: 'siamese',
    nameRu: 'Сиам',
    nameEn: 'Siam',
    fullRu: 'Сиам: кремовый, в маске и перчатках',
    fullEn: 'Siam: cream, in mask and gloves',
    swatch: '#e8d0a8',
    palette: fur('#f4e4c8', '#d8bc98', '#2a1810', {
      c: '#5c3c30',
      f: '#7c5444',
      p: '#5c3c30',
      t: '#5c3c30',
      e: '#50a8f0',
      n: '#b07870',
      m: '#3c2018',
    }),
  },
  calico: {
    id: 'calico',
    nameRu: 'Клякса',
    nameEn: 'Patches',
    fullRu: 'Клякса: трёхцветная, на счастье',
    fullEn: 'Patches: three colors, for luck',
    swatch: '#f08c34',
    palette: fur('#ffffff', '#e0d8d8', '#2c1c18', { d: '#f08c34', c: '#4c3c40', t: '#f08c34', e: '#b8c040' }),
  },
  pembo: {
    id: 'pembo',
    nameRu: 'Пембо',
    nameEn: 'Pembo',
    fullRu: 'Пембо: терракотовый, с искрой',
    fullEn: 'Pembo: terracotta, with a spark',
    swatch: '#d97757',
    secret: true,
    palette: fur('#d97757', '#b85c40', '#3c1c14', {
      b: '#fbeee4',
      s: '#f8b890',
      c: '#b85c40',
      p: '#fbeee4',
      t: '#f8b890',
      e: '#f59e0b',
      n: '#7c3020',
    }),
  },
};

export const getCoats = (): Readonly<Record<string, Coat>> => coats;
