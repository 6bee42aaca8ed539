/*
 * Sorts each press by who comes first: an open panel gets it untouched, work under way swallows
 * it, then a menu, a state outside play and the fixed keys of play have their turn. `CodeListener`
 * stands apart from that path: it is fed typed letters and keeps its buffer between calls.
 */
import type { Game } from '../rules/game.ts';
import type { Key, WeaponId } from '../rules/records.ts';
import { menuKey, menuOfKey } from './menus.ts';
import type { UI } from './ui.ts';

const CODE = 'vokrz';
const ZOOM = { Equal: 1.3, Minus: 1 / 1.3, NumpadAdd: 1.3, NumpadSubtract: 1 / 1.3 };

/** Hears every press before it becomes an action of the player; `true` uses it up. */
export function press(ui: UI, code: string, event?: Event): boolean {
  ui.audio.ensure();
  if (ui.panels.isOpen) return false;
  if (!ui.work.isIdle) return true;
  const isRepeated = event instanceof KeyboardEvent && event.repeat;
  const isMouse = code.startsWith('Mouse');
  if (ui.menu) {
    if (!isMouse) menuKey(ui, ui.menu, code);
    else if (event instanceof MouseEvent) ui.menuClick(event);
    return true;
  }
  // Only a menu hears a held key again; here repeats pass unused, so holding F5 saves once and
  // holding Tab does not make the map flicker.
  if (isRepeated) return false;
  if (ui.state !== 'play') {
    ui.advance();
    return true;
  }
  return pressInPlay(ui, code);
}

function pressInPlay(ui: UI, code: string): boolean {
  const { input } = ui;
  const map = () => ui.chart.toggle();
  const deeds: Readonly<Record<string, () => unknown>> = {
    F5: () => ui.quickSave(),
    F6: () => ui.quickSave(),
    F9: () => ui.quickLoad(),
    Tab: map,
    KeyM: map,
  };
  // A binding beats the fixed meaning: with M bound, no map opens and the press goes on to
  // `pressDigit`.
  const deed = input.isBound(code) ? undefined : deeds[code];
  const menu = input.isBound(code) ? undefined : menuOfKey[code];
  if (input.isPause(code)) ui.openMenu('main');
  else if (menu) ui.openMenu(menu);
  else if (deed) deed();
  else if (ui.chart.isOpen && code in ZOOM) ui.chart.zoomBy(ZOOM[code as keyof typeof ZOOM]);
  else return ui.controls.pressDigit(code);
  return true;
}

/** Listens for the code in letters, not keys: on a Russian keyboard nothing happens. */
export class CodeListener {
  private typed = '';

  hear(ui: UI, letter: string): void {
    if (letter.length !== 1 || ui.state !== 'play' || ui.menu || !ui.game) return;
    // Only the last five letters are kept, so `xxvokrz` still matches.
    this.typed = (this.typed + letter.toLowerCase()).slice(-CODE.length);
    if (this.typed !== CODE) return;
    this.typed = '';
    disappoint(ui, ui.game);
  }
}

/** Nothing hurts any more, and the demons know it; typed again, it hurts again. */
function disappoint(ui: UI, { player }: Game): void {
  player.god = !player.god;
  ui.lines.tell(ui.t(player.god ? 'godon' : 'godoff'));
  if (!player.god) return;
  for (const weapon of Object.keys(player.weapons) as WeaponId[]) player.weapons[weapon] = true;
  for (const key of Object.keys(player.keys) as Key[]) player.keys[key] = true;
  Object.assign(player.ammo, player.maxammo);
  // Both health fields must agree; 40 becomes 100, while 150 stays.
  player.health = player.mo.health = Math.max(100, player.health);
  ui.audio.play('getpow');
}
