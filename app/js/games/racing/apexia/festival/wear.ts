/*
 * Holds the wardrobe and the rules around it. A compact table of lines is expanded into ITEMS and
 * indexed by id in ITEM, which the functions below look things up in. normFit turns a stored
 * outfit, pairs of id and colour number, into pieces ready to draw and mends what doesn't fit,
 * while mayWear judges the same pairs against the profile and refuses instead. earned and
 * rewardText both take reward strings apart, so a new kind of reward has to be added to each of
 * them.
 */
import { rng } from '../core/math.ts';
import type { Profile } from '../drive/profile.ts';
import type { ItemDef, Outfit, Slot, Worn } from './records.ts';
import { BARNS, STUNTS } from './stunts.ts';

/**
 * normFit and mayWear both walk this list, so a slot missing here would be neither drawn nor
 * checked. The second entry is the label in Russian.
 */
export const SLOTS: readonly (readonly [Slot, string])[] = [
  ['top', 'Рубашка'],
  ['outer', 'Сверху'],
  ['legs', 'Низ'],
  ['feet', 'Обувь'],
  ['head', 'Голова'],
  ['eyes', 'Очки'],
];
/** A piece of clothing comes with every level that this divides. */
export const GIFT_EVERY = 3;

/**
 * Shades shared by several lines of the table; changing one recolours each piece that names it.
 */
const white = '#f0eee6';
const black = '#22242a';
const navy = '#28406a';
const red = '#b8302c';
const green = '#3a6a48';
const sand = '#c8b48a';
const grey = '#8a9096';
const denim = '#4a6288';
const yellow = '#e8b828';
const pink = '#e86a92';

/**
 * The last field does two jobs: a number is a price, a string is a reward, written as a kind with
 * an optional value after a colon. Outfits refer to a colour by its place in cols, so reordering
 * that list would recolour what players already wear.
 */
type Line = [id: string, slot: Slot, kind: string, name: string, cols: string[], price: number | string];
const lines: readonly Line[] = [
  // ── Tops ──
  ['tee', 'top', 'tee', 'Футболка', [white, black, navy, red, yellow], 0],
  ['tee_fest', 'top', 'tee', 'Футболка фестиваля', ['#e6146e', '#ff8a1e', white], 'band'],
  ['tee_smelt', 'top', 'tee', 'Футболка «Корюшка»', ['#5a8aa0', white], 300],
  ['tee_moose', 'top', 'tee', 'Футболка с лосем', [green, sand], 350],
  ['vest_string', 'top', 'tank', 'Майка, дачная', [white, grey], 120],
  ['polo', 'top', 'polo', 'Поло', [white, navy, green, pink], 500],
  ['shirt', 'top', 'shirt', 'Рубашка', [white, '#a8c0d8', sand], 450],
  ['shirt_check', 'top', 'shirt', 'Рубашка в клетку', [red, green, navy], 480],
  ['shirt_hawaii', 'top', 'polo', 'Рубашка «Юрмала-Гавайи»', ['#2aa0a0', '#e8602a'], 900],
  ['telnyashka', 'top', 'stripes', 'Тельняшка', [navy, black], 400],
  ['sweater', 'top', 'sweater', 'Свитер бабушки Велты', ['#7a4a3a', '#5a6a8a', white], 700],
  ['turtleneck', 'top', 'sweater', 'Водолазка', [black, '#6e1626'], 650],
  ['linen', 'top', 'shirt', 'Льняная, на Лиго', ['#e8dcc0'], 1200],
  ['overalls', 'top', 'suit', 'Комбинезон механика', ['#2f5a8a', '#c8602a'], 1500],
  ['race_suit', 'top', 'suit', 'Гоночный комбинезон', [red, navy, black, yellow], 'band:3'],
  ['suit_white', 'top', 'suit', 'Белый комбинезон финала', [white], 'finale'],
  // ── Over them ──
  ['denim_jacket', 'outer', 'jacket', 'Джинсовка', [denim, black], 900],
  ['leather', 'outer', 'jacket', 'Кожаная куртка', ['#2a2220', '#5a3420'], 2400],
  ['windbreaker', 'outer', 'jacket', 'Ветровка', ['#2a8aa0', yellow, red], 800],
  ['raincoat', 'outer', 'coat', 'Дождевик', ['#e8c828', '#3a8a5a'], 600],
  ['vest', 'outer', 'vest', 'Жилет с карманами', [sand, green], 700],
  ['vest_orange', 'outer', 'vest', 'Жилет дорожника', ['#ff7a1e'], 350],
  ['cardigan', 'outer', 'jacket', 'Кардиган', ['#8a6a5a', grey], 750],
  ['tracksuit', 'outer', 'jacket', 'Олимпийка', [navy, red, green], 650],
  ['blazer', 'outer', 'jacket', 'Пиджак, почти новый', ['#3a3e48', '#6a5a48'], 1600],
  ['trench', 'outer', 'coat', 'Плащ сыщика', ['#b8a078'], 2600],
  ['photo_vest', 'outer', 'vest', 'Жилет фотографа', ['#6a6a50'], 'photo'],
  ['drift_jacket', 'outer', 'jacket', 'Куртка «Боком»', ['#7a3ae0', black], 'drift'],
  // ── Below ──
  ['jeans', 'legs', 'jeans', 'Джинсы', [denim, '#2a3448', '#8a9ab0'], 0],
  ['jeans_black', 'legs', 'jeans', 'Джинсы, чёрные', [black], 400],
  ['shorts', 'legs', 'shorts', 'Шорты', [sand, navy, red], 250],
  ['shorts_sport', 'legs', 'shorts', 'Шорты спортивные', [black, green, '#e6146e'], 220],
  ['cargo', 'legs', 'jeans', 'Штаны с карманами', ['#6a6a50', sand], 520],
  ['track_pants', 'legs', 'jeans', 'Треники', [navy, black, '#7a2a3a'], 300],
  ['trousers', 'legs', 'jeans', 'Брюки', ['#3a3e48', '#8a7a60'], 650],
  ['corduroy', 'legs', 'jeans', 'Вельветовые', ['#8a5a30', green], 700],
  ['linen_pants', 'legs', 'jeans', 'Льняные', ['#e0d4b8'], 800],
  ['skirt', 'legs', 'skirt', 'Юбка', [navy, red, sand], 500],
  ['barn_pants', 'legs', 'jeans', 'Парадные брюки', ['#1a1c20'], 'barn:yenisey'],
  // ── Feet ──
  ['kedy', 'feet', 'low', 'Кеды', [white, red, navy, black], 0],
  ['kedy_fest', 'feet', 'low', 'Кеды фестиваля', ['#e6146e', yellow], 'band:2'],
  ['sandals', 'feet', 'open', 'Сандалии с носками', ['#7a5a3a'], 150],
  ['slippers', 'feet', 'open', 'Тапочки', ['#b06a7a', '#5a7a9a'], 90],
  ['galoshes', 'feet', 'low', 'Галоши', [black, '#3a7a4a'], 130],
  ['boots', 'feet', 'high', 'Ботинки', ['#5a3a24', black], 700],
  ['rubber', 'feet', 'high', 'Резиновые сапоги', [green, yellow, red], 280],
  ['race_shoes', 'feet', 'low', 'Гоночные', [red, black, white], 1400],
  ['loafers', 'feet', 'low', 'Мокасины', ['#8a5a38', '#3a2a20'], 900],
  ['pastalas', 'feet', 'open', 'Пасталы', ['#a07a4a'], 600],
  // ── Heads ──
  ['cap', 'head', 'cap', 'Кепка', [navy, red, white, black], 200],
  ['cap_fest', 'head', 'cap', 'Кепка фестиваля', ['#e6146e', '#ff8a1e'], 'band'],
  ['flat_cap', 'head', 'flat', 'Кепка таксиста', ['#6a6458', '#3a3e44'], 450],
  ['panama', 'head', 'brim', 'Панама', [sand, white], 260],
  ['straw', 'head', 'brim', 'Соломенная шляпа', ['#e0c070'], 550],
  ['beanie', 'head', 'beanie', 'Шапка', [red, navy, green, yellow], 300],
  ['oak_wreath', 'head', 'wreath', 'Дубовый венок', ['#4a7a34'], 800],
  ['headband', 'head', 'band', 'Повязка', [red, white], 180],
  ['captain', 'head', 'cap', 'Фуражка капитана', [white], 1800],
  ['helmet_open', 'head', 'helmet', 'Шлем, открытый', [white, '#c8a050', green], 1500],
  ['helmet_full', 'head', 'helmetFull', 'Шлем, закрытый', [white, red, black, yellow], 2200],
  ['helmet_gold', 'head', 'helmetFull', 'Золотой шлем', ['#d8a83a'], 'stunts'],
  ['winner_wreath', 'head', 'wreath', 'Лавровый венок', ['#7a9a3a'], 'finale'],
  // ── Eyes ──
  ['shades', 'eyes', 'shades', 'Тёмные очки', [black, '#5a3a20'], 300],
  ['aviators', 'eyes', 'aviator', 'Лётчицкие', ['#c8a050', '#c0c4c8'], 900],
  ['specs', 'eyes', 'glasses', 'Очки для чтения', ['#5a4030', black], 250],
  ['round', 'eyes', 'glasses', 'Круглые', ['#c8a050'], 500],
  ['sport', 'eyes', 'shades', 'Спортивные', ['#e8602a', '#2a8ae0'], 700],
  ['goggles', 'eyes', 'goggles', 'Шофёрские очки', ['#6a4a30'], 1100],
  ['hearts', 'eyes', 'shades', 'Очки сердечком', [pink], 450],
  ['sunset', 'eyes', 'aviator', 'Очки «Закат в Майори»', ['#f08a4a'], 'band:4'],
];
/**
 * A line priced 400 becomes an item with price 400 and no reward key at all; one marked 'band:3'
 * gets price null and reward 'band:3'. Spreading false adds nothing, which is what leaves the key
 * out.
 */
export const ITEMS: readonly ItemDef[] = lines.map(([id, slot, kind, name, cols, price]) => ({
  id,
  slot,
  kind,
  name,
  cols,
  price: typeof price === 'number' ? price : null,
  ...(typeof price === 'string' && { reward: price }),
}));
/**
 * Ids have to be unique: with a duplicate, the later line would silently take the place of the
 * earlier one here, while ITEMS still held both.
 */
export const ITEM: Readonly<Record<string, ItemDef>> = Object.fromEntries(ITEMS.map((item) => [item.id, item]));
/**
 * Worn when there is no outfit. The ids must exist in the table, because they are looked up like
 * any others.
 */
const plain: Outfit = { top: ['tee', 0], legs: ['jeans', 0], feet: ['kedy', 0] };

export interface Piece {
  item: ItemDef;
  /**
   * Place of the colour in the item's cols; col is the colour found there.
   */
  ci: number;
  col: string;
}
/**
 * An empty slot is null. What normFit returns has a top and shoes in any case, and legs are null
 * only under a suit.
 */
export type Resolved = Record<Slot, Piece | null> & { band: boolean };

/** What is drawn: nobody drives without trousers. */
export function normFit(fit: Outfit | null | undefined): Resolved {
  const own = fit ?? plain;
  // The band is on unless the outfit says false, so an outfit that doesn't mention it shows one.
  // The cast is needed because the slots are filled only by the loop below.
  const out = { band: own.band !== false } as Resolved;
  // Expects a known id and a valid index; the callers below see to both.
  const piece = (id: string, index: number): Piece => ({ item: ITEM[id]!, ci: index, col: ITEM[id]!.cols[index]! });
  for (const [slot] of SLOTS) {
    const pair = own[slot];
    // An empty slot, something that isn't a pair, or an unknown id all end as undefined, and so as
    // an empty slot.
    const item = Array.isArray(pair) ? ITEM[pair[0]] : undefined;
    const at = pair?.[1] ?? 0;
    // An item stored under the wrong slot is dropped, but a bad colour number only falls back to
    // the first colour: ['tee', 7] is drawn in colour 0, as the tee has five.
    out[slot] =
      item?.slot === slot ? piece(item.id, Number.isInteger(at) && at >= 0 && at < item.cols.length ? at : 0) : null;
  }
  // The top is settled first, because the next step asks what kind it is.
  out.top ??= piece('tee', 0);
  // A suit covers the whole body, so a jacket and trousers are cleared; only without a suit are
  // missing trousers replaced by jeans.
  if (out.top.item.kind === 'suit') out.outer = out.legs = null;
  else out.legs ??= piece('jeans', 0);
  out.feet ??= piece('kedy', 0);
  // The closed helmet hides the eyes; the open one is of another kind and leaves glasses on.
  if (out.head?.item.kind === 'helmetFull') out.eyes = null;
  return out;
}

/**
 * Checks the profile as it is now and records nothing. Without a reward, or with an unknown kind,
 * the answer is false.
 */
export function earned(reward: string | undefined, p: Profile): boolean {
  // 'band:3' splits into kind band and value 3. Plain 'band' has no value and asks for band 1
  // below.
  const [kind, value] = (reward ?? '').split(':');
  // The third limit is the one for three stars; a stunt never tried counts as 0.
  const hasAll = (list: typeof STUNTS) => list.every(({ id, stars }) => (p.stunts[id] ?? 0) >= stars[2]);
  if (kind === 'band') return p.band >= (value ? Number(value) : 1);
  if (kind === 'finale') return p.finale;
  if (kind === 'photo') return !!p.photoAll;
  if (kind === 'stunts') return hasAll(STUNTS);
  if (kind === 'drift') return hasAll(STUNTS.filter((stunt) => stunt.kind === 'drift'));
  // The reward names a car, while the profile lists barns by id, so the barn is first found by its
  // car.
  if (kind === 'barn') return p.barns.includes(BARNS.find(({ car }) => car === value)?.id ?? '');
  return false;
}
/** What must be done for it, in words. */
export function rewardText(reward: string | undefined): string {
  // Same format as in earned: 'band:2' becomes «оранжевая лента», and a missing value means 1. The
  // list of band names starts with an empty entry because bands count from one.
  const [kind, value] = (reward ?? '').split(':');
  const words: Readonly<Record<string, string>> = {
    band: ['', 'жёлтая', 'оранжевая', 'розовая', 'синяя'][Number(value ?? 1)] ?? '',
    finale: 'финал',
    photo: 'все места сняты',
    stunts: 'все испытания на три звезды',
    drift: 'все заносы на три звезды',
    barn: 'находка в сарае',
  };
  // Only bands get a second word; an unknown kind gives an empty text.
  return kind === 'band' ? `${words.band} лента` : (words[kind!] ?? '');
}

/** The first colour comes with the thing; the others when one has driven for a while. */
export const colours = (item: ItemDef, p: Pick<Profile, 'level'>): number =>
  Math.min(item.cols.length, item.price === null ? item.cols.length : 2 + Math.floor(p.level / 6));

/** Something that can be bought, not owned yet, and not too dear for the level. */
export function giftFor(p: Profile, seed: number): ItemDef | null {
  // Reward items have price null and are left out, so a gift never gives away what has to be
  // earned. Pieces priced 0 do count if they are not owned.
  const free = ITEMS.filter(({ id, price }) => price !== null && !p.wardrobe.includes(id));
  // The limit grows with the level: at level 5 it is 400 + 300, so pieces up to 700 fit.
  const fitting = free.filter(({ price }) => price! <= 400 + p.level * 60);
  // When only dearer pieces are left, any of them will do; null comes back only when nothing
  // purchasable is missing from the wardrobe.
  const list = fitting.length ? fitting : free;
  return list.length ? rng(seed).pick(list) : null;
}

/** Whether a player may put this on. */
export const mayWear = (fit: Outfit, p: Profile): boolean =>
  SLOTS.every(([slot]) => {
    // An empty slot is allowed here; normFit fills in what can't stay bare.
    const pair = fit[slot];
    if (!pair) return true;
    const [id, at] = pair as Worn;
    const item = ITEM[id];
    // All of this has to hold, and the known item must come first since the later tests read it. A
    // bought piece with five colours shows two at level 0, so colours 0 and 1 pass and 2 is
    // refused; at level 6 it passes too.
    return (
      !!item &&
      item.slot === slot &&
      p.wardrobe.includes(id) &&
      Number.isInteger(at) &&
      at >= 0 &&
      at <= colours(item, p) - 1
    );
  });
