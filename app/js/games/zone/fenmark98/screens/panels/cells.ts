/*
 * Turns item records into Russian labels, fact rows and HTML strings for the inventory panels. An
 * item's id is looked up in the rule tables. kindLine and factsOf make text from that, and
 * detailsHTML joins the text into a card. In Cells, bagHTML wraps headerHTML and gridHTML, and
 * gridHTML sorts and packs the list before cellHTML writes each thing. A picture that has no
 * address yet goes out as a placeholder with the class "wait", and arrive swaps it later in the
 * live page. The data-key and data-drop attributes written here are what holdThings reads back.
 */
import { escape } from '#lib/escape.ts';
import type { ArtifactType, Item, SlotName } from '../../records.ts';
import { itemWeight, weaponStats } from '../../rules/bag.ts';
import { formatMoney } from '../../rules/clock.ts';
import { ARTIFACTS, CALIBRES, CONSUMABLES, DETECTORS, footprint, ITEMS, OUTFITS, UPGRADES } from '../../rules/items.ts';
import { pack } from '../icons/pack.ts';
import { glyphUrl } from '../skin/glyphs.ts';
import type { Assets } from './assets.ts';

export const WEAPON_KIND: Readonly<Record<string, string>> = {
  knife: 'Холодное оружие',
  pistol: 'Пистолет',
  smg: 'Пистолет-пулемёт',
  shotgun: 'Дробовик',
  rifle: 'Автомат',
  sniper: 'Снайперская винтовка',
};
export const TYPE_NAME: Readonly<Record<string, string>> = {
  ammo: 'Боеприпасы',
  consumable: 'Припасы',
  part: 'Детали и трофеи',
  grenade: 'Граната',
  outfit: 'Костюм',
  detector: 'Детектор',
  quest: 'Чья-то вещь',
};
export const SLOT_NAME: Readonly<Record<SlotName, string>> = {
  pistol: 'Пистолет',
  rifle: 'Ружьё',
  knife: 'Нож',
  outfit: 'Костюм',
  detector: 'Детектор',
  belt1: 'Пояс',
  belt2: 'Пояс',
  belt3: 'Пояс',
  belt4: 'Пояс',
  belt5: 'Пояс',
};
const ARTIFACT_KIND: Readonly<Record<ArtifactType, string>> = {
  gravity: 'гравитационный',
  electro: 'электрический',
  fire: 'термический',
  chem: 'химический',
};
/**
 * The position in this list is the rank used by sorted. A type that is not listed gets -1 from
 * indexOf and would therefore come before the weapons.
 */
const order = ['weapon', 'ammo', 'grenade', 'outfit', 'detector', 'artifact', 'consumable', 'part', 'quest'];

/** As they lie in a bag: by kind, the largest first. */
export function sorted(list: readonly Item[]): Item[] {
  const rank = ({ id }: Item) => order.indexOf(ITEMS[id]!.type);
  // Footprint is width and height in grid squares, so a 4 by 2 thing has area 8 and goes before a
  // 2 by 2 thing of the same type.
  const area = ({ id }: Item) => footprint(id)[0] * footprint(id)[1];
  // The list is copied first because sort works in place and the caller's array must stay as it
  // is. The uid decides last, so equal things keep the same order at every redraw and do not jump
  // about in the grid.
  return [...list].sort((a, b) => rank(a) - rank(b) || area(b) - area(a) || a.id.localeCompare(b.id) || a.uid - b.uid);
}

export function kindLine({ id }: Item): string {
  const { type } = ITEMS[id]!;
  if (type === 'weapon') {
    // The stats are asked for a bare item with the same id, without upgrades or condition, so the
    // line describes the model and not this one copy.
    const { npc, ammo, melee } = weaponStats({ uid: 0, id, count: 1 });
    // The melee flag wins over the npc value. An npc value with no entry in WEAPON_KIND falls back
    // to the general word for a weapon.
    const kind = WEAPON_KIND[melee ? 'knife' : npc] ?? 'Оружие';
    return ammo.length ? `${kind} · ${ammo.map((calibre) => CALIBRES[calibre]!.name).join(', ')}` : kind;
  }
  if (type === 'artifact') return `Артефакт · ${ARTIFACT_KIND[ARTIFACTS[id]!.type] ?? ''}`;
  return TYPE_NAME[type] ?? '';
}

/**
 * One row of the card. The share fills a bar, with 1 as full; undefined means no bar, which is
 * different from 0, an empty bar. isBad only changes the class.
 */
type Fact = readonly [name: string, value: string, share?: number, isBad?: boolean];
/**
 * The sign is put on by hand, with a real minus character and a decimal comma, so the number
 * itself is formatted from its absolute value. With two digits, -0.25 becomes "−0,25".
 */
const signed = (value: number, digits = 0) =>
  `${value > 0 ? '+' : '−'}${Math.abs(value).toFixed(digits).replace('.', ',')}`;
/**
 * Takes a fraction: 0.3 becomes "+30 %".
 */
const percent = (value: number) => `${signed(Math.round(value * 100))} %`;
const PROTECTION = { armor: 'Пули и когти', burn: 'Жар', shock: 'Ток', chem: 'Химия' } as const;
const USES = {
  health: 'Здоровье',
  bleed: 'Кровь',
  rad: 'Радиация',
  food: 'Сытость',
  stamina: 'Силы',
  drunk: 'Хмель',
} as const;
const AURA = { hp: 'Здоровье', rad: 'Радиация', food: 'Сытость', stamina: 'Силы', bleed: 'Кровь' } as const;
/** Of these, less is better. */
const harms = new Set(['rad', 'bleed', 'drunk']);

/** All numbers of a thing. */
export function factsOf(item: Item): Fact[] {
  const def = ITEMS[item.id]!;
  const facts: Fact[] = [];
  if (def.type === 'weapon') {
    const { dmg, pellets = 1, range, rpm, mag, spread, kick, zoom, melee, silent, reload } = weaponStats(item);
    // The bar counts the whole shot and is full at 140. Eight pellets of 10 read "10 × 8" and fill
    // 80 / 140, about 57 %.
    facts.push(['Урон', pellets > 1 ? `${dmg} × ${pellets}` : `${Math.round(dmg)}`, (dmg * pellets) / 140]);
    // The square root spreads out the short ranges, which would otherwise look alike beside a long
    // one: 105 m of 420 fills half the bar, not a quarter.
    facts.push(['Дальность', `${Math.round(range * 10) / 10} м`.replace('.', ','), Math.sqrt(range / 420)]);
    facts.push(['Темп', `${Math.round(rpm)} в мин`, rpm / 720]);
    if (!melee) {
      // Text and bar follow the same line: a spread of 0.02 gives 100 − 18 = 82 and a bar of 0.82.
      // A wide spread can push the share below zero, and factHTML clamps it.
      facts.push(['Точность', `${Math.round(100 - spread * 900)}`, 1 - spread * 9]);
      // Here a long bar is a drawback, hence the fixed true at the end. A kick of 1.5 reads "15"
      // and fills 0.6.
      facts.push(['Отдача', `${Math.round(kick * 10)}`, kick / 2.5, true]);
      // An item with no count of its own is shown with a full magazine. The ?? keeps a real zero,
      // so an emptied one reads "0 / 30".
      facts.push(['Магазин', `${item.mag ?? mag} / ${mag}`]);
      facts.push(['Перезарядка', `${reload.toFixed(1).replace('.', ',')} с`]);
    }
    if (zoom) facts.push(['Прицел', `×${String(zoom).replace('.', ',')}`]);
    if (silent) facts.push(['Звук', 'почти нет']);
  }
  if (def.type === 'outfit' || def.type === 'artifact') {
    // Outfits and artifact effects are spread into one loose record, so the rows below can look up
    // the same keys in either. A key that is absent gives undefined and makes no row.
    const stats: Readonly<Record<string, number | undefined>> =
      def.type === 'outfit' ? { ...OUTFITS[item.id]! } : { ...ARTIFACTS[item.id]!.fx };
    for (const [key, name] of Object.entries(PROTECTION))
      if (stats[key]) facts.push([name, percent(stats[key]), stats[key]]);
    if (stats.carry) facts.push(['Можно нести', `${signed(stats.carry)} кг`]);
    // The fallback to an empty object covers both an id that is not among the artifacts and an
    // artifact without an aura. The comparison with zero is done before the ===, so a row is bad
    // when a harmful value rises (rad +0.5) or a useful one falls (hp −0.2).
    for (const [key, value] of Object.entries(ARTIFACTS[item.id]?.aura ?? {}))
      facts.push([
        AURA[key as keyof typeof AURA],
        `${signed(value, 2)} в секунду`,
        undefined,
        value > 0 === harms.has(key),
      ]);
  }
  // The same test as for auras: a positive value is bad for the keys in harms, and a negative one
  // is bad for the others.
  if (def.type === 'consumable')
    for (const [key, value] of Object.entries(CONSUMABLES[item.id]!.use))
      facts.push([USES[key as keyof typeof USES], signed(value), undefined, value > 0 === harms.has(key)]);
  if (def.type === 'detector') facts.push(['Слышит артефакты', `до ${DETECTORS[item.id]!.artifacts} м`]);
  if (def.type === 'ammo') {
    const { dmg, pierce } = CALIBRES[def.caliber!]!;
    facts.push(['В коробке', `${def.box} шт.`]);
    // The calibre's dmg is a multiplier, so 1 means no change and gets no row, while 1.2 reads
    // "+20 %".
    if (dmg !== 1) facts.push(['Урон', percent(dmg - 1)]);
    facts.push(['Сквозь броню', `${Math.round(pierce * 100)} %`, pierce]);
  }
  // Tested against undefined and not for truth, so a completely worn thing still shows "0 %".
  if (item.cond !== undefined) facts.push(['Состояние', `${Math.round(item.cond * 100)} %`, item.cond]);
  return facts;
}

/**
 * Clamps the share to 0..1 before it becomes a whole percentage for the bar, since the callers
 * divide by chosen maxima that a strong item can exceed. Only the value is escaped; the name comes
 * from the fixed labels above.
 */
const factHTML = ([name, value, share, isBad = false]: Fact) =>
  `<dt>${name}</dt><dd class="${isBad ? 'bad' : ''}">${share === undefined ? '' : `<i style="--v:${Math.round(Math.min(1, Math.max(0, share)) * 100)}%"></i>`}${escape(value)}</dd>`;

export function detailsHTML(item: Item): string {
  const { name, desc, price, type } = ITEMS[item.id]!;
  // The names come out in the order of the UPGRADES tables, not in the order the item holds them.
  // An item without upg matches nothing.
  const upgrades = [...UPGRADES.weapon, ...UPGRADES.outfit].filter(({ id }) => item.upg?.includes(id));
  // The price belongs to a whole box, so it is scaled by count over box: 15 rounds from a box of
  // 30 priced 60 come to 30. Things without a box use 1, which makes it price times count.
  return `<h3>${escape(name)}</h3><small>${escape(kindLine(item))}</small><p>${escape(desc)}</p><dl>${factsOf(item).map(factHTML).join('')}</dl>${
    upgrades.length ? `<p class="upg">${upgrades.map((one) => escape(one.name)).join(' · ')}</p>` : ''
  }<footer><span>Вес ${itemWeight(item).toFixed(2).replace('.', ',')} кг</span><span>${type === 'quest' ? 'Не продаётся' : `Цена ${formatMoney(price * (item.count / (ITEMS[item.id]!.box ?? 1)))}`}</span></footer>`;
}

export interface GridOptions {
  minRows?: number;
  /**
   * Shown in place of the cells when no thing is visible.
   */
  hint?: string;
  /**
   * Returns markup that goes into the button unescaped, so whoever supplies it has to escape its
   * texts.
   */
  extra?(item: Item): string;
  dim?(item: Item): boolean;
  /** Its place stays free, so that nothing else comes under the pointer. */
  isAway?(item: Item): boolean;
}

export interface BagOptions extends GridOptions {
  cls?: string;
  name?: string;
  sub?: string;
  /**
   * Undefined hides the purse; zero is still shown.
   */
  money?: number;
  look?: string;
  /**
   * Becomes the drop target of the grid and the first part of each cell's key, as in "bag:17". Two
   * bags on one screen need different values, or their targets cannot be told apart.
   */
  src?: string;
  /**
   * Markup that takes the place of the weight line. The weight still decides whether the footer
   * gets the class "over".
   */
  foot?: string;
  /** What he carries, and may carry. */
  weight?: readonly [total: number, most: number];
}

/** Markup of bags, slots, faces and cards. Icons and faces that are not painted yet come as soon as they are. */
export class Cells {
  private readonly assets: Assets;
  /** Where waiting pictures are looked for. */
  root: () => ParentNode;

  constructor(assets: Assets, root: () => ParentNode) {
    this.assets = assets;
    this.root = root;
  }

  /**
   * An unknown id gives an empty alt text instead of throwing. With an address the final image is
   * written at once, otherwise a glyph stands in until the queue calls back.
   */
  iconHTML(id: string): string {
    const alt = escape(ITEMS[id]?.name ?? '');
    const address = this.assets.iconUrl(id);
    if (address) return `<img src="${address}" alt="${alt}" draggable="false">`;
    // The address is asked for again inside the callback, because there was none when the markup
    // was made. The id is escaped in two ways: for a selector here, and for an HTML attribute
    // below.
    this.assets.queueAsset(
      { id, onReady: () => this.arrive(`[data-icon="${CSS.escape(id)}"]`, this.assets.iconUrl(id)) },
      true,
    );
    return `<img class="wait" data-icon="${escape(id)}" src="${glyphUrl('item', 32, '#4a473e')}" alt="${alt}" draggable="false">`;
  }

  /**
   * Swaps every waiting image that matches, since one icon can stand in several cells. If there is
   * still no address, the placeholders stay. The root is asked for at this moment, so markup
   * rebuilt in the meantime is found too.
   */
  private arrive(where: string, address: string | undefined): void {
    if (!address) return;
    for (const image of this.root().querySelectorAll<HTMLImageElement>(`img.wait${where}`)) {
      image.src = address;
      // Without the class the image no longer matches img.wait, so a later arrival leaves it
      // alone. The list from querySelectorAll is static, so changing classes inside the loop skips
      // nothing.
      image.classList.remove('wait');
    }
  }

  faceHTML(look: string): string {
    // A stash has no portrait; the icon of a case stands in, with its own waiting and arrival
    // through iconHTML.
    if (look === 'stash') return `<span class="face is-box">${this.iconHTML('quillan_case')}</span>`;
    if (!look) return '';
    // The resolved name serves the address, the queue and the data-look attribute alike. If the
    // attribute held the raw look instead, arrive would not find the image when the two differ.
    const own = this.assets.lookOf(look);
    const address = this.assets.faceUrl(own);
    if (address) return `<span class="face"><img src="${address}" alt="" draggable="false"></span>`;
    this.assets.queuePortrait(
      own,
      () => this.arrive(`[data-look="${CSS.escape(own)}"]`, this.assets.faceUrl(own)),
      true,
    );
    return `<span class="face"><img class="wait" data-look="${escape(own)}" src="${glyphUrl('pda', 32, '#6a665a')}" alt="" draggable="false"></span>`;
  }

  /**
   * Position and size are in grid squares and reach the stylesheet as custom properties. The extra
   * markup is inserted as it is.
   */
  cellHTML(item: Item, key: string, x: number, y: number, w: number, h: number, extra = '', dim = false): string {
    const { type, name } = ITEMS[item.id]!;
    const mayStack = type === 'consumable' || type === 'part' || type === 'grenade';
    // Ammunition shows its number even when it is 1; the stacking types show it only from 2 up, so
    // three grenades read "×3" and a single one has no badge.
    const count = type === 'ammo' ? `${item.count}` : mayStack && item.count > 1 ? `×${item.count}` : '';
    // Condition is handed to the style in tenths: 0.74 becomes 7.
    return `<button type="button" class="cell t-${type}${dim ? ' dim' : ''}" data-key="${escape(key)}" aria-label="${escape(name)}" style="--x:${x};--y:${y};--w:${w};--h:${h}">${this.iconHTML(item.id)}${count && `<b>${escape(count)}</b>`}${
      item.cond === undefined ? '' : `<i class="cond" style="--c:${Math.round(item.cond * 10)}"></i>`
    }${extra}</button>`;
  }

  gridHTML(list: readonly Item[], cols: number, src: string, options: GridOptions = {}): string {
    const { minRows = 0, hint = '', extra, dim, isAway } = options;
    // The whole list is packed before the absent things are filtered out. Filtering first would
    // close the gaps and shift the neighbours.
    const { cells, rows } = pack(sorted(list), cols);
    const here = cells.filter(({ it }) => !isAway?.(it));
    const inside =
      here.length === 0 && hint
        ? `<p class="hint">${escape(hint)}</p>`
        : here
            .map(({ it, x, y, w, h }) => this.cellHTML(it, `${src}:${it.uid}`, x, y, w, h, extra?.(it), dim?.(it)))
            .join('');
    // rows counts the absent things too, so the grid does not shrink while one of them is away.
    return `<div class="grid" data-drop="${escape(src)}" style="--cols:${cols};--rows:${Math.max(rows, minRows)}">${inside}</div>`;
  }

  slotHTML(slot: SlotName, item: Item | undefined, cls = ''): string {
    const name = SLOT_NAME[slot];
    if (!item) return `<div class="slot ${cls}" data-drop="slot:${slot}"><small>${name}</small></div>`;
    const [w, h] = footprint(item.id);
    // A thing wider than it is high is turned only in a slot whose class contains "tall".
    const isTurned = cls.includes('tall') && w > h;
    // The slot is the drop target "slot:rifle", while the thing in it has the longer key
    // "slot:rifle:17" with its uid.
    return `<div class="slot full ${cls}" data-drop="slot:${slot}"><small>${name}</small><button type="button" class="cell in-slot${isTurned ? ' rot' : ''}" data-key="slot:${slot}:${escape(item.uid)}" aria-label="${escape(ITEMS[item.id]!.name)}" style="--iw:${w};--ih:${h}">${this.iconHTML(item.id)}</button>${
      item.cond === undefined ? '' : `<i class="cond" style="--c:${Math.round(item.cond * 10)}"></i>`
    }</div>`;
  }

  /**
   * The defaults describe the hero, so his own bag may leave these fields out. They apply to
   * undefined only.
   */
  headerHTML({ name = 'Коврин', sub = 'Вольный блайтер', money, look = 'kovrin' }: BagOptions): string {
    return `<header class="owner">${this.faceHTML(look)}<div><strong>${escape(name)}</strong><small>${escape(sub)}</small>${
      money === undefined
        ? ''
        : `<span class="money"><img src="${glyphUrl('money', 16, '#e4c05a')}" alt="">${formatMoney(money)}</span>`
    }</div></header>`;
  }

  bagHTML(list: readonly Item[], options: BagOptions): string {
    const { cls = '', src = 'bag', foot, weight } = options;
    const number = (value: number) => value.toFixed(1).replace('.', ',');
    // Carrying exactly the limit is not over it.
    const isOver = weight !== undefined && weight[0] > weight[1];
    const total = weight && `Общий вес: ${number(weight[0])} кг <small>(max ${number(weight[1])} кг)</small>`;
    // The same options go to the header and the grid, and each takes the fields it knows. Bags are
    // always 7 squares wide.
    return `<section class="bag ${cls}">${this.headerHTML(options)}<div class="scroll">${this.gridHTML(list, 7, src, options)}</div><footer class="${isOver ? 'over' : ''}">${foot ?? total ?? ''}</footer></section>`;
  }
}
