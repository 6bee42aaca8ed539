import { make } from '#lib/make.ts';
import type { MenuEntry } from '../rules/people.ts';
import type { Sim } from '../rules/sim.ts';
import type { Ob } from '../rules/world.ts';
import { OBJECTS } from '../tables/objects.ts';
import type { UI } from '../ui.ts';
import * as build from './build.ts';
import * as buy from './buy.ts';
import { debug } from './debug.ts';
import { closeTop } from './dialogs.ts';
import { help, pause } from './menus.ts';
import { closePie, openAt } from './pie.ts';

/** Pixels of the picture for one of the page. */
export const ratio = (ui: UI): number => ui.cv.width / (ui.frame.width || 1);

export function sound(ui: UI, name: string, sim?: Sim | null): void {
  const { r, audio, game } = ui;
  if (!r || !audio) return;
  let volume = 1;
  if (sim) {
    const { cam } = r;
    const { x, y } = cam.toScreen(sim.x, sim.y, 1);
    const d = Math.hypot(x - cam.w / 2, y - cam.h / 2) / Math.max(cam.w, cam.h);
    volume = Math.max(0, 1 - 1.1 * d) * (cam.zoom === 2 ? 0.6 : cam.zoom === 3 ? 0.3 : 1);
    if (volume < 0.15 && !game.isActive(sim)) return;
  }
  if (name.startsWith('babble') && sim)
    audio.babble(sim.voice * (sim.isKid ? 1.6 : 1), sim.gender === 'f' || sim.isKid, name === 'babble_angry', volume);
  else audio.sfx(name, volume);
}

export function zoomBy(ui: UI, d: number): void {
  const { cam } = ui.r;
  const isMap = ui.sub === 'map';
  if (ui.mode === 'live' && !isMap && d > 0 && cam.zoom === 2 && !ui.bm) {
    ui.setSub('map');
    return;
  }
  const highest = isMap || ui.mode === 'movein' ? 3 : 2;
  const step = Math.max(0, Math.min(highest, cam.zoom + d));
  if (ui.mode === 'live' && isMap && step < 3) {
    ui.setSub('live');
    return;
  }
  if (ui.mode === 'movein' && step === 3) lookAt(ui, null);
  cam.setZoom(step);
}

/** Who looks for a house may see it from inside; from above it has its roof again. */
export function lookAt(ui: UI, lotId: number | null): void {
  ui.lookLot = lotId;
  ui.r.fullView = lotId === null;
  ui.viewLv = lotId === null ? ui.game.world.L - 1 : 0;
}

export function lotTop(ui: UI, lotId: number): number {
  const { world } = ui.game;
  const lot = world.lots[lotId];
  if (!lot) return 0;
  const key = `${lotId}|${world.version}|${world.wallVersion}`;
  if (ui.topKey === key) return ui.topLv;
  let top = 0;
  for (let lv = 1; lv < world.L; lv++)
    for (let y = lot.y; y < lot.y + lot.h; y++)
      for (let x = lot.x; x < lot.x + lot.w; x++) if (world.floorAt(x, y, lv)) top = lv;
  for (const wall of world.walls) if (wall && !wall.fence && wall.lot === lotId) top = Math.max(top, wall.lv);
  ui.topKey = key;
  ui.topLv = top;
  return top;
}

/** Who builds may look at the storey that is still to be built. */
export function maxViewLv(ui: UI): number {
  const top = lotTop(ui, ui.focusLot());
  return ui.sub === 'build' ? Math.min(ui.game.world.L - 1, top + 1) : top;
}

export function setViewLv(ui: UI, lv: number, quietly = false): boolean {
  const next = Math.max(0, Math.min(maxViewLv(ui), lv));
  if (next === ui.viewLv) return false;
  ui.viewLv = next;
  if (ui.bm) {
    ui.bm.drag = null;
    ui.bm.hover = null;
  }
  if (!quietly) {
    if (!ui.bm) ui.hint(`Этаж ${next + 1}`); // While one builds, it stands over the town anyway.
    ui.audio.ui('click');
  }
  if (ui.bm && ui.bm.mx !== undefined) {
    ui.r.viewLv = next;
    build.buildMove(ui, ui.bm.mx, ui.bm.my!);
  }
  ui.updateToolbar();
  ui.refreshHud();
  return true;
}

export function stepLv(ui: UI, d: number): void {
  const lv = ui.viewLv + d;
  if (lv > maxViewLv(ui)) {
    ui.audio.ui('deny');
    ui.hint(ui.sub === 'build' ? 'Выше строить нельзя.' : 'Выше этажей нет. Новый этаж строят в режиме строительства.');
    return;
  }
  if (lv < 0) {
    ui.audio.ui('deny');
    ui.hint('Ниже этажей нет.');
    return;
  }
  ui.followLv = ui.game.selected?.lv ?? null;
  setViewLv(ui, lv);
}

export function centerOnSim(ui: UI, sim: Sim | undefined = ui.game.selected): void {
  if (!sim) return;
  const { cam } = ui.r;
  const inside = sim.inside === null ? undefined : ui.game.lots[sim.inside];
  if (inside) {
    [cam.tx, cam.ty] = [inside.entrance[0] + 0.5, inside.entrance[1] + 0.5];
    ui.follow = false;
    return;
  }
  [cam.tx, cam.ty] = [sim.x, sim.y];
  ui.follow = true;
  ui.followLv = sim.lv;
  setViewLv(ui, sim.lv, true);
}

/** Goes along with whoever is selected, softly, and up the stairs with him. */
export function followSim(ui: UI, seconds: number): void {
  const sim = ui.game.selected!;
  const { cam } = ui.r;
  if (sim.inside !== null || ui.sub !== 'live') return;
  const share = 1 - Math.exp(-seconds * 3.5);
  cam.tx += (sim.x - cam.tx) * share;
  cam.ty += (sim.y - cam.ty) * share;
  if (sim.lv !== ui.followLv) {
    ui.followLv = sim.lv;
    setViewLv(ui, sim.lv, true);
  }
}

const clampIn = (value: number, most: number) => Math.max(0, Math.min(most, value));

export function cameraKeys(ui: UI, dt: number): void {
  const { keys, mouse, r, frame } = ui;
  const isFree = ui.mode === 'live' || ui.mode === 'movein';
  if (!isFree || ui.dlgs.length > 0) return;
  const pressed = (...codes: string[]) => codes.some((code) => keys[code]);
  let across = Number(pressed('ArrowRight', 'KeyD')) - Number(pressed('ArrowLeft', 'KeyA'));
  let up = Number(pressed('ArrowUp', 'KeyW')) - Number(pressed('ArrowDown', 'KeyS'));
  if (ui.settings.edgeScroll && !mouse.down && mouse.in && frame.isActive) {
    if (mouse.x < 6) across--;
    if (mouse.x > frame.width - 6) across++;
    if (mouse.y < 6) up++;
    if (mouse.y > frame.height - 6) up--;
  }
  if (!across && !up) return;
  ui.follow = false;
  const { cam } = r;
  const speed = (600 / cam.s) * ratio(ui) * dt;
  const length = Math.hypot(cam.U[0], cam.U[1]) || 1;
  cam.tx = clampIn(
    cam.tx + (cam.R[0] * Math.sign(across) + (cam.U[0] / length) * Math.sign(up)) * speed,
    ui.game.world.W,
  );
  cam.ty = clampIn(
    cam.ty + (cam.R[1] * Math.sign(across) + (cam.U[1] / length) * Math.sign(up)) * speed,
    ui.game.world.H,
  );
}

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

export function hoverPick(ui: UI): void {
  const { mouse, r, cv } = ui;
  const isLot = (ui.mode === 'live' && ui.sub === 'live') || (ui.mode === 'movein' && r.cam.zoom < 3);
  if (!isLot || ui.mode !== 'live' || !mouse.in || mouse.down || ui.pie || ui.dlgs.length > 0) {
    ui.hoverSim = 0;
    hideTip(ui, 'obj');
    return;
  }
  if (ui.hoverN++ % 4) return;
  const { hit } = r.pick(mouse.x, mouse.y, { trees: false });
  ui.hoverSim = hit?.kind === 'sim' ? hit.sim.id : 0;
  cv.style.cursor = hit ? 'pointer' : 'default';
  if (hit?.kind === 'obj' && ui.settings.hoverTips) showTip(ui, tipOf(ui, hit.ob), mouse.x + 16, mouse.y + 16, 'obj');
  else if (hit?.kind === 'sim' && ui.settings.hoverTips) {
    const { sim } = hit;
    const own = ui.game.selected;
    const doing = sim.queue[0]?.name;
    showTip(
      ui,
      `${sim.name}${own && own !== sim ? `\n${ui.game.bonds.label(own, sim)}` : ''}${doing && sim.queue[0]!.key !== 'soc_join' ? `\n${doing}` : ''}`,
      mouse.x + 16,
      mouse.y + 16,
      'obj',
    );
  } else hideTip(ui, 'obj');
}

export function fxClick(ui: UI, x: number, y: number): void {
  const ring = make('div', 'dhm3-click');
  Object.assign(ring.style, { left: `${x - 10}px`, top: `${y - 6}px` });
  ui.top.append(ring);
  ui.frame.life.after(600, () => ring.remove());
}

export function doEntry(ui: UI, sim: Sim, entry: MenuEntry): void {
  if (entry.special) {
    entry.special();
    return;
  }
  const action = ui.game.agenda.queue(sim, entry.key!, entry.target ?? sim, { user: true, ...entry.opt });
  ui.audio.ui(action ? 'queue' : 'deny');
  ui.refreshHud();
}

export function showTip(ui: UI, text: string | Node, x: number, y: number, owner = 'x'): void {
  ui.tipEl ??= make('div', 'dhm3-tip dhm3-panel');
  const { tipEl, frame } = ui;
  if (!tipEl.parentNode) ui.top.append(tipEl);
  ui.tipOwner = owner;
  tipEl.replaceChildren(text); // Whatever somebody has typed stays text.
  tipEl.hidden = false;
  const most = (room: number, size: number, at: number) => Math.max(4, Math.min(at, room - size - 4));
  Object.assign(tipEl.style, {
    left: `${most(frame.width, tipEl.offsetWidth, x)}px`,
    top: `${most(frame.height, tipEl.offsetHeight, y)}px`,
  });
}

export function hideTip(ui: UI, owner?: string): void {
  if (ui.tipEl && (!owner || ui.tipOwner === owner)) ui.tipEl.hidden = true;
}

export function tipOn(ui: UI, el: HTMLElement, content: string | (() => string)): void {
  const { signal } = ui.frame.life;
  const at = (event: PointerEvent) => ui.frame.pointOf(event, ui.frame.width, ui.frame.height);
  el.addEventListener(
    'pointerenter',
    (event) => {
      const text = typeof content === 'string' ? content : content();
      if (!text) return;
      const { x, y } = at(event);
      showTip(ui, text, x + 14, y - 10, 'el');
    },
    { signal },
  );
  el.addEventListener(
    'pointermove',
    (event) => {
      if (!ui.tipEl || ui.tipEl.hidden || ui.tipOwner !== 'el') return;
      const { x, y } = at(event);
      const { tipEl, frame } = ui;
      Object.assign(tipEl.style, {
        left: `${Math.max(4, Math.min(x + 14, frame.width - tipEl.offsetWidth - 4))}px`,
        top: `${Math.max(4, Math.min(y - 8 - tipEl.offsetHeight, frame.height - tipEl.offsetHeight - 4))}px`,
      });
    },
    { signal },
  );
  el.addEventListener('pointerleave', () => hideTip(ui, 'el'), { signal });
}

export function hint(ui: UI, text: string): void {
  if (!text) return;
  ui.hintEl ??= make('div', 'dhm3-hint dhm3-panel');
  if (!ui.hintEl.parentNode) ui.top.append(ui.hintEl);
  ui.hintEl.textContent = text;
  ui.hintEl.hidden = false;
  ui.hintTimer?.();
  ui.hintTimer = ui.frame.life.after(3200, () => {
    if (ui.hintEl) ui.hintEl.hidden = true;
  });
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
  ui.game.speed = speed;
  ui.audio.ui('click');
  ui.refreshClock();
}

/** How one looks around, in one's own house and in one that is for sale. */
function lookKey(ui: UI, code: string): boolean {
  switch (code) {
    case 'KeyQ':
      ui.r.cam.turn(-1);
      return true;
    case 'KeyE':
      ui.r.cam.turn(1);
      return true;
    case 'PageUp':
      ui.stepLv(1);
      return true;
    case 'PageDown':
      ui.stepLv(-1);
      return true;
    case 'Equal':
    case 'NumpadAdd':
      ui.zoomBy(-1);
      return true;
    case 'Minus':
    case 'NumpadSubtract':
      ui.zoomBy(1);
      return true;
    default:
      return false;
  }
}

function key(ui: UI, code: string): boolean {
  if (code === 'F1') return (help(ui), true);
  if (code === 'Escape') {
    if (ui.pie) closePie(ui);
    else if (closeTop(ui)) return true;
    else if (ui.mode === 'live') {
      if (ui.bm?.placing || ui.bm?.drag) buy.cancelHeld(ui);
      else if (ui.sub !== 'live') ui.setSub('live');
      else pause(ui);
    } else if (ui.mode === 'movein' || ui.mode === 'cas') ui.showMenu();
    return true;
  }
  if (ui.dlgs.length > 0 || (ui.mode !== 'live' && ui.mode !== 'movein')) return false;
  if (lookKey(ui, code)) return true;
  if (ui.mode !== 'live') return false;
  const { game, r } = ui;
  if (speeds[code] !== undefined) return (setSpeed(ui, speeds[code]), true);
  switch (code) {
    case 'Space':
      if (ui.bm) buy.turnHeld(ui, 1);
      else {
        const members = game.active ? game.members(game.active) : [];
        const next = members[(members.findIndex(({ id }) => id === game.sel) + 1) % Math.max(1, members.length)];
        if (next) (game.sel = next.id), ui.centerOnSim(next), ui.refreshHud(true);
      }
      return true;
    case 'KeyP':
      setSpeed(ui, game.speed ? 0 : 1);
      return true;
    case 'Comma':
      if (ui.bm?.placing) buy.turnHeld(ui, -1);
      else r.cam.turn(-1);
      return true;
    case 'Period':
      if (ui.bm?.placing) buy.turnHeld(ui, 1);
      else r.cam.turn(1);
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
      ui.centerOnSim();
      return true;
    case 'KeyB':
      ui.setSub(ui.sub === 'buy' ? 'live' : 'buy');
      return true;
    case 'KeyN':
      ui.setSub(ui.sub === 'build' ? 'live' : 'build');
      return true;
    case 'KeyM':
      ui.setSub(ui.sub === 'map' ? 'live' : 'map');
      return true;
    case 'KeyC':
      r.wallMode = r.wallMode === 'cut' ? 'down' : r.wallMode === 'down' ? 'up' : 'cut';
      ui.hint({ cut: 'Стены срезаны, где мешают', down: 'Стены опущены', up: 'Стены целиком' }[r.wallMode]);
      ui.refreshHud();
      return true;
    case 'Delete':
      if (ui.bm) buy.sellHeld(ui);
      return true;
    default:
      return false;
  }
}

export function listen(ui: UI): void {
  const { element, life } = ui.frame;
  const { signal } = life;
  const isTyping = (event: Event) => (event.target as Element | null)?.matches?.('input, textarea, select') ?? false;
  element.addEventListener(
    'keydown',
    (event) => {
      ui.audio.unlock();
      if (isTyping(event) && event.code !== 'Escape') return;
      // Enter belongs to the button that is lit.
      if (
        ['Enter', 'NumpadEnter', 'Tab'].includes(event.code) ||
        (event.code === 'Space' && document.activeElement instanceof HTMLButtonElement && ui.dlgs.length > 0)
      )
        return;
      ui.keys[event.code] = true;
      if (!event.repeat && key(ui, event.code)) event.preventDefault();
      else if (event.code.startsWith('Arrow') && (ui.dlgs.length > 0 || ui.mode === 'menu'))
        moveFocus(element, event.code === 'ArrowDown' || event.code === 'ArrowRight' ? 1 : -1), event.preventDefault();
    },
    { signal },
  );
  const release = () => {
    for (const code of Object.keys(ui.keys)) ui.keys[code] = false;
  };
  element.addEventListener(
    'keyup',
    (event) => {
      ui.keys[event.code] = false;
    },
    { signal },
  );
  element.addEventListener('blur', release, { signal });
  // A pressed button keeps the keyboard, or takes it with it when it goes; the next key belongs to the town again.
  element.addEventListener(
    'click',
    (event) => {
      if (ui.dlgs.length === 0 && (ui.mode === 'live' || ui.mode === 'movein') && !isTyping(event)) ui.frame.focus();
    },
    { signal },
  );
  ui.frame.onRest(release);
  const { cv, mouse } = ui;
  const at = (event: MouseEvent) => ui.frame.pointOf(event, ui.frame.width, ui.frame.height);
  let from = { x: 0, y: 0, tx: 0, ty: 0, button: 0 };
  element.addEventListener(
    'pointermove',
    (event) => {
      Object.assign(mouse, at(event), { in: true });
      if (mouse.down && from.button !== 0 && ui.mode !== 'menu' && ui.r) {
        // The town is pulled along by the right button.
        const { cam } = ui.r;
        const k = ratio(ui) / cam.s;
        const [dx, dy] = [(mouse.x - from.x) * k, (mouse.y - from.y) * k];
        const flat = Math.hypot(cam.U[0], cam.U[1]) || 1;
        cam.tx = clampIn(from.tx - cam.R[0] * dx + (cam.U[0] / flat / flat) * dy, ui.game.world.W);
        cam.ty = clampIn(from.ty - cam.R[1] * dx + (cam.U[1] / flat / flat) * dy, ui.game.world.H);
        ui.follow = false;
      } else if (ui.bm && event.target === cv) build.buildMove(ui, mouse.x, mouse.y, event);
      mouse.dragged = Math.max(mouse.dragged, Math.hypot(mouse.x - from.x, mouse.y - from.y));
    },
    { signal },
  );
  element.addEventListener('pointerleave', () => void (mouse.in = false), { signal });
  cv.addEventListener(
    'pointerdown',
    (event) => {
      ui.audio.unlock();
      ui.frame.focus();
      Object.assign(mouse, at(event), { down: true, dragged: 0 });
      from = { x: mouse.x, y: mouse.y, tx: ui.r?.cam.tx ?? 0, ty: ui.r?.cam.ty ?? 0, button: event.button };
      cv.setPointerCapture(event.pointerId);
      if (event.button === 0 && ui.bm) build.buildDown(ui, mouse.x, mouse.y, event);
    },
    { signal },
  );
  cv.addEventListener(
    'pointerup',
    (event) => {
      Object.assign(mouse, at(event), { down: false });
      const isClick = mouse.dragged < 6;
      if (ui.bm) {
        if (event.button === 0) build.buildUp(ui, mouse.x, mouse.y, isClick, event);
        else if (isClick) buy.cancelHeld(ui);
        return;
      }
      if (!isClick || ui.mode === 'menu') return;
      if (ui.pie) closePie(ui);
      else if (event.button === 0) openAt(ui, mouse.x, mouse.y);
    },
    { signal },
  );
  element.addEventListener(
    'wheel',
    (event) => {
      if (
        (event.target as Element).closest('.dhm3-scroll') ||
        ui.dlgs.length > 0 ||
        (ui.mode !== 'live' && ui.mode !== 'movein')
      )
        return;
      event.preventDefault();
      ui.zoomBy(event.deltaY > 0 ? 1 : -1);
    },
    { signal, passive: false },
  );
}

/** Arrows walk through the buttons of what is open. */
export function moveFocus(element: HTMLElement, step: number): void {
  const open = [...element.querySelectorAll<HTMLElement>('.dhm3-dialog, .dhm3-menu')].at(-1);
  const list = [...(open?.querySelectorAll<HTMLElement>('button:not(:disabled), input, select') ?? [])];
  const now = list.indexOf(document.activeElement as HTMLElement);
  list[(now + step + list.length) % list.length]?.focus();
}
