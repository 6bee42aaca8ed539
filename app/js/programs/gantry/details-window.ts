/*
 * Shows a game's page in the store, with its description, pictures and buttons. fillWindow builds
 * the page and builds it again when the language changes, while smaller changes go through
 * drawers: each page leaves a draw function there, and refreshDetails calls them all. Only the
 * status, the wide button and the remove button depend on the state of the game.
 */
import './gantry.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { developerOf } from '#shell/catalogue/developer.ts';
import { pushButton } from '#shell/controls/form.ts';
import { dialogKeys } from '#shell/controls/keys.ts';
import { make, picture } from '#shell/controls/make.ts';
import { inLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { actPrimary, confirmUninstall } from './actions.ts';
import { fillWindow } from './fill-window.ts';
import { openShot, shotAddress } from './shot-window.ts';
import { gameOf, getGameState, titleOf } from './store.ts';
import { primaryLabel, statusLabel } from './wording.ts';

/**
 * One function for each open page, by the id of the game.
 */
const drawers = new Map<string, () => void>();

export const refreshDetails = (): void => {
  for (const draw of drawers.values()) draw();
};

/** A game's own page in the store. */
export function openDetails(id: string): WindowRecord {
  const details = winManager.createWindow({
    id: `gantry_details_${id}`,
    icon: gameOf(id).icon ?? 'gantry',
    width: 440,
    height: 380,
    minWidth: 320,
    minHeight: 260,
  });
  // Opening the same game again comes back to the filled window; filling it twice would leave two
  // sets of listeners.
  if (!details.body.firstChild)
    fillWindow(
      details,
      () => `${titleOf(id)} - Gantry`,
      (life) => pageOf(id, life, () => winManager.closeWindow(details.id)),
    );
  return details;
}

function pageOf(id: string, life: Lifetime, close: () => void): HTMLElement {
  const game = gameOf(id);
  const status = make('div');
  const heading = make('h2', '', titleOf(id));
  const maker = make(
    'div',
    'gantry-by',
    [developerOf(game), game.genre && inLanguage(game.genre)].filter(Boolean).join(' • '),
  );
  const head = make('div', 'gantry-head', picture(game.icon, 32), make('div', '', heading, maker, status));
  const about = make('div', 'gantry-text');
  // A game without a description gives one empty paragraph, because splitting an empty text still
  // yields one piece.
  for (const paragraph of (game.about ? inLanguage(game.about) : '').split('\n'))
    about.append(make('p', '', paragraph));
  const shots = make('div', 'gantry-shots');
  for (const [index, shot] of (game.shots ?? []).entries()) {
    const caption = inLanguage(shot);
    const thumbnail = make('img');
    // Pictures are numbered from 1 and the array from 0, so the first shot has address number 1;
    // openShot counts the same way.
    thumbnail.src = shotAddress(id, index + 1);
    thumbnail.alt = caption;
    const open = pushButton('', () => openShot(id, index + 1));
    open.title = caption;
    open.append(thumbnail);
    shots.append(open);
  }
  // The label is empty until draw runs. The action looks up the state at the click, so it needs no
  // new button after a change.
  const primary = pushButton('', () => actPrimary(id), 'is-default');
  const remove = pushButton(t('gantry.remove'), () => confirmUninstall(id));
  const buttons = make('div', 'dialog-buttons', primary, remove, pushButton(t('btn.close'), close));

  const draw = () => {
    status.textContent = statusLabel(id);
    primary.textContent = primaryLabel(id);
    remove.hidden = getGameState(id) !== 'installed';
  };
  drawers.set(id, draw);
  // This life ends with the page and not just with the window. On a change of language the old
  // page is removed before the new one registers, so the new function is not deleted.
  life.onEnd(() => drawers.delete(id));
  draw();
  const page = make('div', 'gantry-details', head, about, ...(game.shots?.length ? [shots] : []), buttons);
  dialogKeys(page, close, life);
  return page;
}
