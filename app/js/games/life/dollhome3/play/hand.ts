/*
 * Turns keys, pointer and wheel into deeds in the game. listen ties the handlers to the frame, and
 * they go when its signal aborts. A key press is put into held and then passed to key, which tries
 * help and Escape first, then the looking keys, then those of live mode. Pointer events fill one
 * shared pointer record, from which look works out the tip and who lies under the mouse. While
 * building work is on, presses and releases on the canvas go to the build and buy modules and no
 * longer to the pie menu.
 */
import { make } from '#lib/make.ts';
import type { MenuEntry } from '../rules/people.ts';
import type { Sim } from '../rules/sim.ts';
import type { Ob } from '../rules/world.ts';
import { OBJECTS } from '../tables/objects.ts';
import type { UI } from '../ui.ts';
import * as build from './build.ts';
import * as buy from './buy.ts';
import { debug } from './debug.ts';
import { pursue } from './map.ts';
import { help, pause, showMenu } from './menus.ts';

/**
 * First line is the name, second what is the matter with it. A broken thing with dirt 50 reads its
 * name and then "сломано, грязно"; dirt of exactly 45 is not told yet. Types beginning with rb_
 * take the name of the lot that ob.lot points to, and fall back on the table's name if there is
 * none.
 */
const tipOf = (ui: UI, ob: Ob): string => {
  const def = OBJECTS[ob.t]!;
  const more = [
    ob.broken && 'сломано',
    ob.dirt > 45 && 'грязно',
    ob.st.cooking && 'готовится',
    ob.st.mail && 'ждут счета',
  ]
    .filter(Boolean)
    .join(', ');
  const lot = ob.t.startsWith('rb_') ? ui.game.lots[ob.lot]?.name : undefined;
  return `${lot ?? def.name}${more ? `\n${more}` : ''}`;
};

export function fxClick(ui: UI, x: number, y: number): void {
  const ring = make('div', 'dhm3-click');
  Object.assign(ring.style, { left: `${x - 10}px`, top: `${y - 6}px` });
  ui.top.append(ring);
  ui.frame.life.after(600, () => ring.remove());
}

/**
 * A special entry does its own work and gets no sound or HUD refresh from here, so it must see to
 * both. Any other entry needs a key and is queued as an action, aimed at the sim itself when no
 * target is given. Options of the entry are spread last and can override user. If nothing comes
 * back from the queue, the deny sound is played.
 */
export function doEntry(ui: UI, sim: Sim, entry: MenuEntry): void {
  if (entry.special) {
    entry.special();
    return;
  }
  const action = ui.game.agenda.queue(sim, entry.key!, entry.target ?? sim, { user: true, ...entry.opt });
  ui.audio.ui(action ? 'queue' : 'deny');
  ui.hud.refresh();
}

// Keys and pointer.

const speeds: Readonly<Record<string, number>> = {
  Digit0: 0,
  Digit1: 1,
  Digit2: 2,
  Digit3: 3,
  Numpad1: 1,
  Numpad2: 2,
  Numpad3: 3,
};

export function setSpeed(ui: UI, speed: number): void {
  // The speed has to be set before refreshClock, which reads it for the pause mark and the lit
  // button.
  ui.game.speed = speed;
  ui.audio.ui('click');
  ui.hud.refreshClock();
}

/** How one looks around, in one's own house and in one that is for sale. */
function lookKey(ui: UI, code: string): boolean {
  switch (code) {
    case 'KeyQ':
      ui.renderer.cam.turn(-1);
      return true;
    case 'KeyE':
      ui.renderer.cam.turn(1);
      return true;
    case 'PageUp':
      ui.sight.step(1);
      return true;
    case 'PageDown':
      ui.sight.step(-1);
      return true;
    case 'Equal':
    case 'NumpadAdd':
      ui.sight.zoom(-1);
      return true;
    case 'Minus':
    case 'NumpadSubtract':
      ui.sight.zoom(1);
      return true;
    default:
      return false;
  }
}

/**
 * Tells whether the key was used; listen then keeps the browser from acting on it too. Help and
 * Escape stand before the guards, so they answer with a dialog open and in modes where the other
 * keys are dead.
 */
function key(ui: UI, code: string): boolean {
  if (code === 'F1') return (help(ui), true);
  if (code === 'Escape') {
    // Escape undoes one layer per press: the pie menu, then the top dialog, then a piece being
    // placed or dragged, then any pursuit other than live. Only when none of these is there does
    // the pause menu come.
    if (ui.pie.isOpen) ui.pie.close();
    else if (ui.dialogs.closeTop()) return true;
    else if (ui.mode === 'live') {
      if (ui.building.work?.placing || ui.building.work?.drag) buy.cancelHeld(ui);
      else if (ui.pursuit !== 'live') pursue(ui, 'live');
      else pause(ui);
    } else if (ui.mode === 'movein' || ui.mode === 'wardrobe') showMenu(ui);
    return true;
  }
  // In movein one may look around but nothing more: the looking keys are tried between this guard
  // and the next.
  if (ui.dialogs.isOpen || (ui.mode !== 'live' && ui.mode !== 'movein')) return false;
  if (lookKey(ui, code)) return true;
  if (ui.mode !== 'live') return false;
  const { game, renderer } = ui;
  // Compared with undefined because 0 is a real speed, the pause.
  if (speeds[code] !== undefined) return (setSpeed(ui, speeds[code]), true);
  switch (code) {
    case 'Space':
      if (ui.building.work) buy.turnHeld(ui, 1);
      else {
        const members = game.active ? game.members(game.active) : [];
        // Next member, going round: with three members and the last one chosen, (2 + 1) % 3 is 0,
        // the first. If the chosen one is not among them, findIndex gives -1 and the first is
        // taken as well. Math.max keeps an empty household from dividing by zero; next is then
        // undefined and nothing happens.
        const next = members[(members.findIndex(({ id }) => id === game.sel) + 1) % Math.max(1, members.length)];
        if (next) (game.sel = next.id), ui.sight.follow(next), ui.hud.refresh(true);
      }
      return true;
    case 'KeyP':
      // The former speed is not remembered: pausing at 3 and pressing again goes on at 1.
      setSpeed(ui, game.speed ? 0 : 1);
      return true;
    case 'Comma':
      if (ui.building.work?.placing) buy.turnHeld(ui, -1);
      else renderer.cam.turn(-1);
      return true;
    case 'Period':
      if (ui.building.work?.placing) buy.turnHeld(ui, 1);
      else renderer.cam.turn(1);
      return true;
    case 'F5':
      void ui.records.quickSave();
      return true;
    case 'F8':
      debug(ui);
      return true;
    case 'F9':
      void ui.records.quickLoad();
      return true;
    case 'KeyF':
      ui.sight.follow();
      return true;
    case 'KeyB':
      pursue(ui, ui.pursuit === 'buy' ? 'live' : 'buy');
      return true;
    case 'KeyN':
      pursue(ui, ui.pursuit === 'build' ? 'live' : 'build');
      return true;
    case 'KeyM':
      pursue(ui, ui.pursuit === 'map' ? 'live' : 'map');
      return true;
    case 'KeyC':
      // Goes round from cut to down to up and back to cut. The refresh below redraws the HUD's
      // wall button to match.
      renderer.wallMode = renderer.wallMode === 'cut' ? 'down' : renderer.wallMode === 'down' ? 'up' : 'cut';
      ui.tips.say({ cut: 'Стены срезаны, где мешают', down: 'Стены опущены', up: 'Стены целиком' }[renderer.wallMode]);
      ui.hud.refresh();
      return true;
    case 'Delete':
      if (ui.building.work) buy.sellHeld(ui);
      return true;
    default:
      return false;
  }
}

/** Keys and pointer: what is held, and what lies under them. */
export class Hand {
  private readonly ui: UI;
  private readonly held = new Set<string>();
  /**
   * free means the canvas itself is under the pointer, not a panel; dragged is the farthest the
   * pointer has been from the last press.
   */
  private readonly pointer = { x: 0, y: 0, down: false, in: false, free: false, dragged: 0 };
  /** Who lies under the pointer. */
  private over = 0;
  /**
   * Counts calls of look, so that it picks only on one in four.
   */
  private looked = 0;

  constructor(ui: UI) {
    this.ui = ui;
  }

  get mouse(): Readonly<{ x: number; y: number; down: boolean; in: boolean }> {
    return this.pointer;
  }
  get sim(): number {
    return this.over;
  }
  holds(...codes: string[]): boolean {
    return codes.some((code) => this.held.has(code));
  }

  /** What lies under the pointer is told beside it. */
  look(): void {
    const { ui } = this;
    const { pointer: mouse } = this;
    const { renderer, canvas } = ui;
    const isLot = (ui.mode === 'live' && ui.pursuit === 'live') || (ui.mode === 'movein' && renderer.cam.zoom < 3);
    // over is reset along with the tip, so that sim gives 0 while the pointer is away, pressed,
    // above a panel, or a menu or dialog is open.
    if (!isLot || ui.mode !== 'live' || !mouse.in || !mouse.free || mouse.down || ui.pie.isOpen || ui.dialogs.isOpen) {
      this.over = 0;
      ui.tips.hide('thing');
      return;
    }
    // Picks on the first call and then on one in four; in between, over and the tip keep their
    // last values.
    if (this.looked++ % 4) return;
    const { hit } = renderer.pick(mouse.x, mouse.y, { trees: false });
    this.over = hit?.kind === 'sim' ? hit.sim.id : 0;
    canvas.style.cursor = hit ? 'pointer' : 'default';
    if (hit?.kind === 'obj' && ui.settings.hoverTips)
      ui.tips.show(tipOf(ui, hit.ob), mouse.x + 16, mouse.y + 16, 'thing');
    else if (hit?.kind === 'sim' && ui.settings.hoverTips) {
      const { sim } = hit;
      // The bond is told only when somebody is selected and it is not the one under the pointer.
      // The current action is added too, except soc_join.
      const own = ui.game.selected;
      const doing = sim.queue[0]?.name;
      ui.tips.show(
        `${sim.name}${own && own !== sim ? `\n${ui.game.bonds.label(own, sim)}` : ''}${doing && sim.queue[0]!.key !== 'soc_join' ? `\n${doing}` : ''}`,
        mouse.x + 16,
        mouse.y + 16,
        'thing',
      );
    } else ui.tips.hide('thing');
  }

  listen(): void {
    const { ui } = this;
    const { element, life } = ui.frame;
    const { signal } = life;
    const isTyping = (event: Event) => (event.target as Element | null)?.matches?.('input, textarea, select') ?? false;
    element.addEventListener(
      'keydown',
      (event) => {
        ui.audio.unlock();
        // Typed letters must not drive the game, but Escape still gets through, so that a dialog
        // can be closed from inside its own field.
        if (isTyping(event) && event.code !== 'Escape') return;
        // Enter belongs to the button that is lit.
        if (
          ['Enter', 'NumpadEnter', 'Tab'].includes(event.code) ||
          (event.code === 'Space' && document.activeElement instanceof HTMLButtonElement && ui.dialogs.isOpen)
        )
          return;
        this.held.add(event.code);
        // A key that is held down acts once, as repeats skip key. Arrows still fall through to
        // moveFocus on repeats, so holding one runs on through the buttons.
        if (!event.repeat && key(ui, event.code)) event.preventDefault();
        else if (event.code.startsWith('Arrow') && (ui.dialogs.isOpen || ui.mode === 'menu'))
          moveFocus(element, event.code === 'ArrowDown' || event.code === 'ArrowRight' ? 1 : -1),
            event.preventDefault();
      },
      { signal },
    );
    // Without this a key let go while the focus is elsewhere would count as held for good, since
    // its keyup does not arrive here.
    const release = () => this.held.clear();
    element.addEventListener(
      'keyup',
      (event) => {
        this.held.delete(event.code);
      },
      { signal },
    );
    element.addEventListener('blur', release, { signal });
    // A pressed button keeps the keyboard, or takes it with it when it goes; the next key belongs to the town again.
    element.addEventListener(
      'click',
      (event) => {
        if (!ui.dialogs.isOpen && (ui.mode === 'live' || ui.mode === 'movein') && !isTyping(event)) ui.frame.focus();
      },
      { signal },
    );
    ui.frame.onRest(release);
    const { canvas } = ui;
    const { pointer: mouse } = this;
    const at = (event: MouseEvent) => ui.frame.pointOf(event, ui.frame.width, ui.frame.height);
    // Where the last press began, with the camera's tx and ty at that moment. Pulling hands over
    // the whole way since the press, not the last step: pressed at 100 and now at 130, it is 30.
    let from = { x: 0, y: 0, tx: 0, ty: 0, button: 0 };
    element.addEventListener(
      'pointermove',
      (event) => {
        // Under a panel nothing of the town is told.
        Object.assign(mouse, at(event), { in: true, free: event.target === canvas });
        // Any button but the left one pulls. This is asked before building, so the view can be
        // shifted with a piece in hand.
        if (mouse.down && from.button !== 0 && ui.mode !== 'menu' && ui.renderer) {
          // The town is pulled along by the right button.
          ui.sight.pull(from, mouse.x - from.x, mouse.y - from.y);
        } else if (ui.building.work && event.target === canvas) build.buildMove(ui, mouse.x, mouse.y, event);
        // The farthest point counts, not the last: going 40 away and coming back to 2 leaves 40,
        // and that is no click.
        mouse.dragged = Math.max(mouse.dragged, Math.hypot(mouse.x - from.x, mouse.y - from.y));
      },
      { signal },
    );
    element.addEventListener('pointerleave', () => void (mouse.in = false), { signal });
    canvas.addEventListener(
      'pointerdown',
      (event) => {
        ui.audio.unlock();
        ui.frame.focus();
        Object.assign(mouse, at(event), { down: true, dragged: 0 });
        from = {
          x: mouse.x,
          y: mouse.y,
          tx: ui.renderer?.cam.tx ?? 0,
          ty: ui.renderer?.cam.ty ?? 0,
          button: event.button,
        };
        // With the pointer captured, moves and the release reach the canvas even when they happen
        // above a panel, so down cannot get stuck.
        canvas.setPointerCapture(event.pointerId);
        if (event.button === 0 && ui.building.work) build.buildDown(ui, mouse.x, mouse.y, event);
      },
      { signal },
    );
    canvas.addEventListener(
      'pointerup',
      (event) => {
        Object.assign(mouse, at(event), { down: false });
        const isClick = mouse.dragged < 6;
        // While building, the left button ends its stroke whether it was a click or a drag.
        // Another button lets go of the piece only on a click, as a longer way was a pull of the
        // view.
        if (ui.building.work) {
          if (event.button === 0) build.buildUp(ui, mouse.x, mouse.y, isClick, event);
          else if (isClick) buy.cancelHeld(ui);
          return;
        }
        if (!isClick || ui.mode === 'menu') return;
        // A click beside an open pie only closes it; opening a new one takes another click.
        if (ui.pie.isOpen) ui.pie.close();
        else if (event.button === 0) ui.pie.openAt(mouse.x, mouse.y);
      },
      { signal },
    );
    element.addEventListener(
      'wheel',
      (event) => {
        // Scrolling lists keep their wheel, and so do dialogs and the modes without a town view.
        if (
          (event.target as Element).closest('.dhm3-scroll') ||
          ui.dialogs.isOpen ||
          (ui.mode !== 'live' && ui.mode !== 'movein')
        )
          return;
        // Works only because the listener is registered with passive: false.
        event.preventDefault();
        ui.sight.zoom(event.deltaY > 0 ? 1 : -1);
      },
      { signal, passive: false },
    );
  }
}

/** Arrows walk through the buttons of what is open. */
function moveFocus(element: HTMLElement, step: number): void {
  // The last match in document order counts as the one on top.
  const open = [...element.querySelectorAll<HTMLElement>('.dhm3-dialog, .dhm3-menu')].at(-1);
  const list = [...(open?.querySelectorAll<HTMLElement>('button:not(:disabled), input, select') ?? [])];
  const now = list.indexOf(document.activeElement as HTMLElement);
  // Adding the length keeps the index from going below zero: of five, stepping back from 0 gives
  // 4. With nothing focused, now is -1 and a step forward lands on the first. An empty list gives
  // NaN, finds nothing and focuses nothing.
  list[(now + step + list.length) % list.length]?.focus();
}
