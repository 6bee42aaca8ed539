/*
 * Builds a game's page from its catalogue entry and keeps its changing parts up to date. The fixed
 * parts are made once; status, main button and removal button are set by a `draw` function that
 * each open page leaves in a shared map. `refreshDetails` runs all of these, and a page takes its
 * own out again when it closes.
 */
import './gantry.css';
import { pushButton } from '../../shell/controls/form.ts';
import { make, picture } from '../../shell/controls/make.ts';
import { inLanguage } from '../../shell/texts.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';
import { actPrimary, confirmUninstall, primaryLabel } from './actions.ts';
import { openShot, shotAddress } from './shot-window.ts';
import { gameOf, getGameState, titleOf } from './store.ts';
import { statusLabel } from './wording.ts';

/**
 * Keyed by game id, with one entry for each page that is open.
 */
const drawers = new Map<string, () => void>();

export const refreshDetails = (): void => {
  for (const draw of drawers.values()) draw();
};

/** A game's own page in the store. */
export function openDetails(id: string): WindowRecord {
  const game = gameOf(id);
  const details = winManager.createWindow({
    id: `gantry_details_${id}`,
    title: `${titleOf(id)} - Gantry`,
    icon: game.icon ?? 'gantry',
    width: 440,
    height: 380,
    minWidth: 320,
    minHeight: 260,
  });
  // An open page is returned as it is, since its `draw` is already registered.
  if (details.body.firstChild) return details;

  const status = make('div');
  const heading = make('h2', '', titleOf(id));
  // Missing parts are filtered out before joining, so no separator is left dangling.
  const maker = make(
    'div',
    'gantry-by',
    [game.developer, game.genre && inLanguage(game.genre)].filter(Boolean).join(' • '),
  );
  const head = make('div', 'gantry-head', picture(game.icon, 32), make('div', '', heading, maker, status));
  const about = make('div', 'gantry-text');
  // A game without a description still gives one empty paragraph, because splitting an empty text
  // yields one piece.
  for (const paragraph of (game.about ? inLanguage(game.about) : '').split('\n'))
    about.append(make('p', '', paragraph));
  const shots = make('div', 'gantry-shots');
  for (const [index, caption] of (game.shots ?? []).entries()) {
    const thumbnail = make('img');
    // Pictures are numbered from 1 while the captions are indexed from 0: the first caption
    // belongs to picture 1. The button below has to use the same shift.
    thumbnail.src = shotAddress(id, index + 1);
    thumbnail.alt = caption;
    const open = pushButton('', () => openShot(id, index + 1));
    open.title = caption;
    open.append(thumbnail);
    shots.append(open);
  }
  const primary = pushButton('', () => actPrimary(id), 'is-default');
  const remove = pushButton('Удалить', () => confirmUninstall(id));
  const buttons = make(
    'div',
    'dialog-buttons',
    primary,
    remove,
    pushButton('Закрыть', () => winManager.closeWindow(details.id)),
  );
  details.body.append(make('div', 'gantry-details', head, about, ...(game.shots?.length ? [shots] : []), buttons));

  const draw = () => {
    status.textContent = statusLabel(id);
    primary.textContent = primaryLabel(id);
    remove.hidden = getGameState(id) !== 'installed';
  };
  drawers.set(id, draw);
  // Without this, later refreshes would go on drawing into a closed page and the map would hold on
  // to its elements.
  details.life.onEnd(() => drawers.delete(id));
  // The buttons and the status are created empty and get their first content here.
  draw();
  return details;
}
