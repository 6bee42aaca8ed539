/*
 * Builds the markup of the wardrobe page from two sources: the wardrobe, which knows what is
 * owned, worn or locked, and the fitting room, which holds the passing state of the visit. Nothing
 * here changes either of them. Buttons only carry a data attribute with the id of the outfit, and
 * the site acts on it.
 */
import { escape } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import { enlarged } from './picture.ts';

type Wardrobe = NonNullable<Window['pinnetWardrobe']>;
type Item = Wardrobe['items'][number];

export interface FittingRoom {
  filter: string;
  tryOn: string | null;
  /** What is being downloaded, and how far it has come, in per cent. */
  downloads: ReadonlyMap<string, number>;
}

const button = (act: string, id: string, label: string): string =>
  `<button type="button" data-${act}="${id}">${label}</button>`;

/**
 * The data-loading mark lets a running download widen this bar in place without redrawing the
 * page.
 */
const progress = (id: string, percent: number): string =>
  `<span class="pinnetfans-progress" title="3,2 КБ/с"><i data-loading="${id}" style="width:${percent}%"></i></span>`;

/**
 * The first state that fits decides, so a running download hides the other buttons, and a locked
 * outfit offers only the quiz.
 */
function buttonsOf(wardrobe: Wardrobe, { id }: Item, { tryOn, downloads }: FittingRoom): string {
  const loaded = downloads.get(id);
  // Compared with undefined because a download starts at 0, which is a real value here.
  if (loaded !== undefined) return progress(id, loaded);
  if (wardrobe.isLocked(id)) return button('quiz', id, 'Викторина');
  if (wardrobe.isWorn(id)) return button('off', id, 'Снять');
  if (wardrobe.isOwned(id)) return button('wear', id, 'Надеть');
  return `${tryOn === id ? '' : button('try', id, 'Примерить')}${button('get', id, 'Скачать')}`;
}

export function renderItemCard(wardrobe: Wardrobe, item: Item, room: FittingRoom): string {
  const { id, name, file } = item;
  const isLocked = wardrobe.isLocked(id);
  const mark = isLocked
    ? webGif('lock', 1, 'Откроется после викторины без ошибок')
    : wardrobe.isOwned(id)
      ? webGif('check', 1, 'Уже в вашем гардеробе')
      : '';
  const state = wardrobe.isWorn(id) ? ' is-worn' : isLocked ? ' is-locked' : '';
  return `<li class="pinnetfans-card${state}">${mark}
    <div class="pinnetfans-thing">${enlarged(wardrobe.itemSvg(id))}</div>
    <b>${escape(name)}</b><small>${escape(file)}</small>
    <div class="pinnetfans-buttons">${buttonsOf(wardrobe, item, room)}</div></li>`;
}

export function renderFittingRoom(wardrobe: Wardrobe, { tryOn }: FittingRoom): string {
  const tried = tryOn ? wardrobe.getItem(tryOn) : undefined;
  // Lays the tried outfit over a copy of what is worn: with "a" in a slot and "b" tried for the
  // same slot, the mirror shows "b", and the other slots stay as they are. With nothing tried, the
  // spread adds nothing.
  const outfit = { ...wardrobe.getOutfit(), ...(tried && { [tried.slot]: tried.id }) };
  const worn = wardrobe.items.filter(({ id }) => wardrobe.isWorn(id));
  const list = worn.map(({ id, name }) => `<li>${escape(name)} ${button('off', id, 'Снять')}</li>`).join('');
  const words = tried
    ? `<h3>Примеряем: ${escape(tried.name)}</h3><p>«${escape(tried.quip)}»</p>
      <p>${button('get', tried.id, 'Скачать и оставить')} ${button('untry', tried.id, 'Вернуть на вешалку')}</p>`
    : `<h3>Сегодня на нём</h3>${list ? `<ul>${list}</ul>` : '<p>Ничего. Одна проволока и достоинство.</p>'}`;
  return `<div class="pinnetfans-room">
    <div class="pinnetfans-mirror">${wardrobe.previewSvg(outfit, 172)}</div>
    <div class="pinnetfans-label">${words}</div></div>`;
}

export function renderWardrobe(wardrobe: Wardrobe | undefined, room: FittingRoom): string {
  if (!wardrobe)
    return '<p class="pinnetfans-panel">Гардероб временно недоступен. Попробуйте переподключиться к Интернету.</p>';
  // The first filter is made up here and has no icon, hence the check for an empty one below; the
  // others are the slots of the wardrobe.
  const filters = [{ id: 'all', name: 'Все', icon: '' }, ...wardrobe.slots];
  const links = filters.map(({ id, name, icon }) => {
    const count = wardrobe.getItems(id as 'all').length;
    // Slot icons are named with a prefix that webGif is not given: gif-lock would become lock.
    const picture = icon ? `${webGif(icon.replace('gif-', ''))} ` : '';
    return `<a href="#" data-filter="${id}"${id === room.filter ? ' class="is-active"' : ''}>${picture}${name} (${count})</a>`;
  });
  const cards = wardrobe.getItems(room.filter as 'all').map((item) => renderItemCard(wardrobe, item, room));
  return `<h2>Гардероб</h2>${renderFittingRoom(wardrobe, room)}
    <nav class="pinnetfans-filters">${links.join('')}</nav>
    <ul class="pinnetfans-shelf">${cards.join('')}</ul>`;
}
