/**
 * Describes who can speak in the story and the words for their faces and head-tail gestures. The
 * ids in CAST, FACE_NAMES and VESSIL are what script lines use, as in "niarel.sly" or
 * "ciriel/twitch", and story.test.ts accepts no others beyond a few special speakers. Faces lead
 * to gestures through shows, whose values are keys of VESSIL. The texts shown for people, outfits,
 * faces and gestures are Russian, while the ids stay English.
 */
export interface Cast {
  name: string;
  art?: string;
  /** Of the name plate. */
  plate: string;
  /** Of the voice, in hertz. */
  pitch: number;
  /** She or he has head-tails. */
  vessil?: boolean;
  /** What they do by themselves with a face. */
  shows?: Readonly<Record<string, string>>;
  /**
   * By outfit id. A voice has no outfits, so kvarn has an empty record.
   */
  outfits: Readonly<Record<string, { name: string }>>;
  /** Is heard, but never stands on the stage. */
  isVoice?: boolean;
}

/**
 * Gesture for each face, shared by ciriel and niarel, so a change here alters both. The face calm
 * has no entry and brings no gesture from this table. Each value must be a key of VESSIL.
 */
const tails = {
  smile: 'lift',
  laugh: 'lift',
  sad: 'droop',
  angry: 'coil',
  afraid: 'twitch',
  surprised: 'lift',
  tired: 'droop',
  sly: 'sway',
} as const;

/**
 * By the id that opens a spoken line. Someone new who is not a voice also needs a picture in
 * PEOPLE as soon as they speak, or the story test fails. In this table shows is given only along
 * with vessil.
 */
export const CAST: Readonly<Record<string, Cast>> = {
  ciriel: {
    name: 'Сириэль',
    plate: '#3f7f8c',
    pitch: 640,
    vessil: true,
    shows: tails,
    outfits: {
      road: { name: 'дорожная куртка' },
      cap: { name: 'куртка и шапка' },
      lisse: { name: 'фартук ламповщицы' },
      dance: { name: 'чужое платье' },
      shore: { name: 'рыбацкий свитер' },
    },
  },
  haldi: { name: 'Халди', plate: '#a0582c', pitch: 330, outfits: { apron: { name: 'передник' } } },
  dremm: { name: 'Дремм', plate: '#5c6470', pitch: 230, outfits: { coat: { name: 'шинель без знаков' } } },
  pimmo: { name: 'Пиммо', plate: '#8a7a1e', pitch: 760, outfits: { vest: { name: 'жилет о девяти карманах' } } },
  kestor: { name: 'Кестор', plate: '#4a6a9c', pitch: 440, outfits: { jacket: { name: 'фехтовальная куртка' } } },
  mirval: { name: 'Мирваль', plate: '#94406a', pitch: 560, outfits: { flyer: { name: 'лётная кожанка' } } },
  brannock: { name: 'Браннок', plate: '#4c6c46', pitch: 210, outfits: { robe: { name: 'старая ряса' } } },
  grusk: { name: 'Груск', plate: '#8c3a2a', pitch: 170, outfits: { armour: { name: 'доспех с вмятиной' } } },
  vorrak: {
    name: 'Воррак',
    plate: '#5a3470',
    pitch: 260,
    vessil: true,
    shows: { surprised: 'twitch', angry: 'coil' }, // The caps keep the rest to themselves.
    outfits: { mantle: { name: 'плащ цитадели' }, bare: { name: 'плащ, без колпачков' } },
  },
  niarel: {
    name: 'Ниарель',
    plate: '#6a8a5a',
    pitch: 500,
    vessil: true,
    shows: tails,
    outfits: { shawl: { name: 'шаль' } },
  },
  yunna: { name: 'Юнна', plate: '#b07a3a', pitch: 820, outfits: { kitchen: { name: 'кухонная рубаха' } } },
  thors: { name: 'Торс', plate: '#7a6a8c', pitch: 290, outfits: { uniform: { name: 'парадный мундир' } } },
  olma: { name: 'Ольма', plate: '#56788a', pitch: 390, outfits: { oilskin: { name: 'рыбацкий плащ' } } },
  sorro: { name: 'Сорро', plate: '#96602a', pitch: 250, outfits: { helmet: { name: 'шахтёрская роба' } } },
  kvarn: { name: 'К-ВАРН', plate: '#707a6a', pitch: 120, outfits: {}, isVoice: true },
};

/**
 * Kept out of CAST because it has no id to speak under: the name is empty and the pitch is 0.
 */
export const NARRATOR = { name: '', plate: '#6a6a7a', pitch: 0 };

/**
 * The keys are the faces a line may ask for after the dot; the story test rejects others.
 */
export const FACE_NAMES: Readonly<Record<string, string>> = {
  calm: 'спокойное лицо',
  smile: 'улыбка',
  laugh: 'смех',
  sad: 'взгляд вниз',
  angry: 'сжатые губы',
  afraid: 'расширенные глаза',
  surprised: 'поднятые брови',
  tired: 'полузакрытые глаза',
  sly: 'прищур',
};

/**
 * The keys are the gestures that a line may show and a choice may list. The last six, from rain to
 * thread, also have a meaning in GESTURES, so renaming one means renaming it in both tables and in
 * the script.
 */
export const VESSIL: Readonly<Record<string, string>> = {
  still: 'покой',
  calm: 'ровно',
  show: 'открыто',
  twitch: 'дрожь',
  lift: 'приподнят',
  droop: 'опущен',
  coil: 'сжат',
  sway: 'покачивается',
  rain: 'жест дождя',
  lamp: 'жест лампы',
  knot: 'жест узла',
  ash: 'жест пепла',
  door: 'жест порога',
  thread: 'жест нити',
};

/** What old people say that a gesture means. Nobody is sure. */
export const GESTURES: Readonly<Record<string, string>> = {
  rain: 'оба конца вниз: «я намочила, мне и сушить»',
  lamp: 'один конец поднят: «тут кто-то не спит»',
  knot: 'концы накрест: «не отпущу, даже если попросишь»',
  ash: 'концы за спину: «дальше без меня»',
  door: 'концы в стороны: «входи, не разувайся»',
  thread: 'конец тянется вперёд: «веди, я за тобой»',
};
