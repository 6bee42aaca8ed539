/*
 * Runs the modeler's window: it turns clicks, keys and pointer moves into calls on the model, the
 * viewport and the running transform, then redraws everything through `update`. Buttons and most
 * keys meet in `act`, which looks up an action by name and shows the text it answers. While a
 * transform runs, `modal.state` is set and takes keys and presses before anything else does. The
 * last pointer place is shared, because a transform or a menu started from the keyboard has to
 * know where to begin. Listeners hang on one lifetime, which `destroy` ends.
 */
import './meshwright.css';
import { twoDigits } from '#lib/clock-text.ts';
import { Lifetime } from '#lib/lifetime.ts';
import { make } from '#lib/make.ts';
import { paths, vfs } from '#shell/files.ts';
import { type Context, editOnly, type fields, markup } from './layout.ts';
import { ModalManager, type TransformType } from './modal.ts';
import type { MeshModeler } from './model.ts';
import { pixelText } from './pixel-font.ts';
import { primitives } from './primitives.ts';
import { subtract, type Vector } from './vectors.ts';
import { Viewport3D } from './viewport.ts';

type Stage = 'root' | 'add' | 'mesh';
interface Place {
  x: number;
  y: number;
}

/**
 * A stage with `next` leads to that menu whichever entry is chosen. The one without it adds a
 * mesh, so its entries must be keys of `primitives`.
 */
const menus: Record<Stage, { title: string; entries: readonly string[]; next?: Stage }> = {
  root: { title: 'TOOLBOX', entries: ['Add >'], next: 'add' },
  add: { title: 'ADD', entries: ['Mesh >'], next: 'mesh' },
  mesh: { title: 'ADD / MESH', entries: Object.keys(primitives) },
};
/**
 * The size in pixels that is reckoned with when a menu is kept inside the window; the menu itself
 * is not measured.
 */
const [MENU_WIDTH, MENU_HEIGHT] = [170, 165];

const NOTHING = 'NOTHING SELECTED';
const transforms: Record<string, TransformType> = { KeyG: 'GRAB', KeyR: 'ROTATE', KeyS: 'SCALE' };

export class MeshwrightUI {
  readonly root: HTMLElement;
  readonly model: MeshModeler;
  readonly viewport: Viewport3D;
  readonly modal: ModalManager;
  context: Context = 'object';
  faceMode = false;
  borderArmed = false;
  /** Where the toolbox last stood. */
  menuPosition: Place = { x: 0, y: 0 };
  /**
   * Listeners take its signal and the resize observer its `onEnd`, so ending it once lets go of
   * them together.
   */
  private readonly life = new Lifetime();
  private readonly host: HTMLElement;
  private menu: HTMLElement | null = null;
  /**
   * The last place over the view, in pixels from the canvas corner. Key events carry no position,
   * so `begin` and the Space menu read it here.
   */
  private pointer: Place = { x: 0, y: 0 };

  private readonly chooseFile: () => void;

  /**
   * The order counts: the markup must stand before its parts are looked up, and viewport and modal
   * must exist before `fit`, whose `update` uses both.
   */
  constructor(root: HTMLElement, model: MeshModeler, chooseFile: () => void = () => {}) {
    this.root = root;
    this.model = model;
    this.chooseFile = chooseFile;
    root.classList.add('meshwright160');
    root.tabIndex = 0;
    root.innerHTML = markup;
    this.host = this.part('.meshwright-view');
    this.viewport = new Viewport3D(root.querySelector('canvas')!, model);
    this.modal = new ModalManager(model, this.viewport);
    this.labelStatic(root);
    this.listen();
    const observer = new ResizeObserver(() => this.fit());
    observer.observe(this.host);
    this.life.onEnd(() => observer.disconnect());
    this.fit();
  }

  /**
   * The running transform is cancelled while the elements that are updated and focused still
   * exist; the root is emptied last.
   */
  destroy(): void {
    this.closeMenu();
    if (this.modal.state) this.modal.cancel();
    this.life.end();
    this.root.replaceChildren();
  }

  private part(selector: string): HTMLElement {
    return this.root.querySelector<HTMLElement>(selector)!;
  }

  /**
   * Setting the size of a canvas also wipes it, so a redraw has to follow. A hidden host measures
   * 0, hence the lower limit of 1.
   */
  private fit(): void {
    const { clientWidth, clientHeight } = this.host;
    const { canvas } = this.viewport;
    canvas.width = Math.max(1, clientWidth);
    canvas.height = Math.max(1, clientHeight);
    this.update();
  }

  // ── What is shown ──

  update(message = ''): void {
    // `hover` calls this for every pointer move of a transform, so settling waits until none is
    // running.
    if (!this.modal.state) this.model.settle();
    this.viewport.draw();
    this.syncFields();
    this.updateButtons();
    const { model, modal } = this;
    this.label(this.part('[data-action=mode]'), model.edit ? 'Edit Mode' : 'Object Mode');
    this.label(this.part('[data-action=shading]'), this.viewport.solid ? 'Flat Solid' : 'Wireframe');
    const { vertices = [], faces = [] } = model.mesh ?? {};
    this.label(this.part('.meshwright-count'), `VE:${vertices.length} FA:${faces.length} OB:${model.objects.length}`);
    const { state } = modal;
    // Later lines win: a running transform over an armed border, and a message over both. A grab
    // without axis or value reads "GRAB FREE: 0.000". The message is not stored, so it stands
    // until the next update.
    let status = 'RMB SELECT | LMB CURSOR | MMB ORBIT | SPACE ADD | TAB EDIT';
    if (this.borderArmed) status = 'BORDER: DRAG LMB | SHIFT: ADD | ESC: CANCEL';
    if (state) status = `${state.type} ${state.axis || 'FREE'}: ${state.value || '0.000'} | LMB: OK  RMB/ESC: CANCEL`;
    this.label(this.part('.meshwright-status'), message || status);
  }

  /**
   * The pressed look is derived afresh from the state each time, so actions only set their flags
   * and leave the buttons alone. Buttons in `editOnly` are disabled outside edit mode, matching
   * the check that `key` makes for the same actions.
   */
  updateButtons(): void {
    const { root, model } = this;
    for (const button of root.querySelectorAll<HTMLElement>('[data-context]'))
      button.classList.toggle('is-active', button.dataset.context === this.context);
    for (const panel of root.querySelectorAll<HTMLElement>('[data-panel]'))
      panel.hidden = panel.dataset.panel !== this.context;
    for (const button of root.querySelectorAll<HTMLButtonElement>('[data-panel] [data-action]')) {
      const action = button.dataset.action!;
      button.disabled = editOnly.includes(action) && !model.edit;
      const marked =
        (action === 'faces' && this.faceMode) ||
        (action === 'vertices' && !this.faceMode) ||
        (action === 'border' && this.borderArmed) ||
        (action === 'perspective' && this.viewport.perspective);
      button.classList.toggle('is-active', marked);
    }
  }

  /** Copies place, angles and sizes of the active object into the fields; one that is typed into is left alone. */
  syncFields(): void {
    const { active } = this.model;
    for (const input of this.root.querySelectorAll<HTMLInputElement>('input')) {
      if (input === document.activeElement) continue;
      const field = input.dataset.field as (typeof fields)[number];
      // Without an active object the fields show 0.
      const value = active?.[field][Number(input.dataset.axis)] ?? 0;
      // Angles are kept in radians and shown in degrees with one place: π / 2 becomes "90.0". The
      // others get three places, so 1.5 becomes "1.500". `readField` turns the angle back.
      input.value = (field === 'rot' ? (value * 180) / Math.PI : value).toFixed(field === 'rot' ? 1 : 3);
    }
  }

  /** Writes a text in the pixel font; what is read aloud is the text itself. */
  label(element: HTMLElement, text: string): void {
    // The text last drawn is kept on the element, so the many updates during a drag don't rebuild
    // unchanged pictures. Content changed by another way would go unnoticed here.
    if (element.dataset.text === text) return;
    element.dataset.text = text;
    element.innerHTML = pixelText(text);
    if (element instanceof HTMLButtonElement) element.setAttribute('aria-label', text);
  }

  labelStatic(element: HTMLElement): void {
    for (const titled of element.querySelectorAll<HTMLElement>('[data-label]'))
      this.label(titled, titled.dataset.label!);
  }

  // ── The toolbox ──

  openMenu(position: Place, stage: Stage = 'root'): void {
    // Each stage replaces the one before, so at most one menu is open.
    this.closeMenu();
    const { clientWidth, clientHeight } = this.root;
    const menu = make('div', 'meshwright-menu');
    menu.setAttribute('role', 'menu');
    const { title, entries } = menus[stage];
    // The browser turns the escaped sign back when it reads the attribute, so `chooseEntry` gets
    // "Add >" as it stands in `menus`.
    menu.innerHTML = `<span data-label="${title}"></span>${entries.map((entry) => `<button type="button" role="menuitem" data-entry="${entry.replace('>', '&gt;')}">${entry.replace('>', '&gt;')}</button>`).join('')}`;
    // In a window 600 wide, a menu asked for at 500 lands at 430. If the window is smaller than
    // the menu the room is negative, and the outer limit puts it at 0.
    const within = (value: number, room: number) => Math.max(0, Math.min(value, room));
    menu.style.left = `${within(position.x, clientWidth - MENU_WIDTH)}px`;
    menu.style.top = `${within(position.y, clientHeight - MENU_HEIGHT)}px`;
    // The place as asked for is kept, not the limited one, so the next stage starts from the same
    // point.
    this.menuPosition = position;
    this.menu = menu;
    this.root.append(menu);
    this.labelStatic(menu);
    // `menuKey` finds its position by the focused button, so the arrow keys depend on this.
    menu.querySelector('button')?.focus();
    menu.addEventListener('click', (event) => {
      const { entry } = (event.target as HTMLElement).closest<HTMLElement>('[data-entry]')?.dataset ?? {};
      if (entry) this.chooseEntry(stage, entry);
    });
  }

  private chooseEntry(stage: Stage, entry: string): void {
    const { next } = menus[stage];
    if (next) {
      this.openMenu(this.menuPosition, next);
      return;
    }
    this.closeMenu();
    this.model.addPrimitive(entry);
    this.update(`${entry.toUpperCase()} ADDED`);
  }

  closeMenu(): void {
    // This must be asked before the removal, since a removed element loses the focus. Without
    // handing it to the root, later keys would miss the listener there. Focus that was elsewhere
    // is left alone.
    const hadFocus = this.menu?.contains(document.activeElement);
    this.menu?.remove();
    this.menu = null;
    if (hadFocus) this.root.focus({ preventScroll: true });
  }

  /**
   * Arrows go round in a circle: up from the first of four gives (0 - 1 + 4) % 4 = 3, the last.
   * Other keys return before `preventDefault`, so Enter and Space still press the focused button
   * by themselves.
   */
  private menuKey(event: KeyboardEvent): void {
    const buttons = [...this.menu!.querySelectorAll('button')];
    const at = buttons.indexOf(document.activeElement as HTMLButtonElement);
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (event.key === 'Escape') this.closeMenu();
    else if (step) buttons[(at + step + buttons.length) % buttons.length]!.focus();
    else if (event.key === 'ArrowRight') buttons[at]?.click();
    else return;
    event.preventDefault();
  }

  // ── What buttons and keys do ──

  /** What is answered as a text is shown in the status line. */

  private readonly actions: Record<string, () => unknown> = {
    mode: () => {
      this.model.toggleEdit();
      const { edit } = this.model;
      // The panel follows the mode only if it was the one of the mode just left; another panel
      // stays open.
      if (this.context === (edit ? 'object' : 'edit')) this.context = edit ? 'edit' : 'object';
      return edit || this.model.mesh ? undefined : 'NO MESH TO EDIT';
    },
    shading: () => {
      this.viewport.solid = !this.viewport.solid;
    },
    // An x of 0, as before the first opening, counts as no place and gives 20, 60.
    add: () => this.openMenu(this.menuPosition.x ? this.menuPosition : { x: 20, y: 60 }),
    duplicate: () => {
      if (!this.model.hasChosen) return NOTHING;
      // Remembered before the copy is made, and handed on with the grab that moves the copy.
      const takeBack = this.model.remember();
      this.model.duplicate();
      this.begin('GRAB', takeBack);
    },
    erase: () => (this.model.erase() ? 'ERASED | U: UNDO' : NOTHING),
    undo: () => (this.model.undo() ? 'UNDONE' : 'NOTHING TO UNDO'),
    next: () => {
      const { objects, active } = this.model;
      this.model.edit = false;
      // After the last object comes the first. With none active, `indexOf` gives -1 and the first
      // is taken; with an empty list the remainder is NaN, which finds nothing and leaves null.
      this.model.active = objects[(objects.indexOf(active!) + 1) % objects.length] ?? null;
      return this.model.active?.name.toUpperCase();
    },
    extrude: () => {
      const takeBack = this.model.remember();
      if (!this.model.extrude()) return NOTHING;
      this.begin('GRAB', takeBack);
    },
    border: () => {
      this.borderArmed = !this.borderArmed;
    },
    all: () => this.model.selectAll(),
    vertices: () => {
      this.faceMode = false;
    },
    faces: () => {
      this.faceMode = true;
    },
    subdivide: () => this.model.subdivide(),
    face: () => (this.model.makeFace() ? undefined : 'SELECT 3 TO 12 VERTICES'),
    front: () => this.viewport.setView('front'),
    right: () => this.viewport.setView('right'),
    top: () => this.viewport.setView('top'),
    free: () => this.viewport.setView('free'),
    perspective: () => {
      this.viewport.perspective = !this.viewport.perspective;
    },
    home: () => Object.assign(this.viewport, { target: [0, 0, 0], distance: 9 }),
    render: () => this.render(),
    picture: () => this.savePicture(),
    export: () => this.save('MESH', 'VID', this.model.exportText(), () => this.model.markSaved()),
    open: () => this.chooseFile(),
  };

  /** Does what a button says, and shows the outcome. */
  act(action: string): void {
    // Answers that aren't texts, such as the object that `home` returns, are dropped, and the
    // status line goes back to its usual hints.
    const message = this.actions[action]?.();
    this.update(typeof message === 'string' ? message : '');
  }

  /**
   * These are places on the keyboard, not the letters printed there. G, R and S are found in
   * `transforms`, and D needs Shift, so `key` handles those itself.
   */
  private readonly keys: Record<string, string> = {
    Tab: 'mode',
    KeyZ: 'shading',
    KeyE: 'extrude',
    KeyB: 'border',
    KeyA: 'all',
    KeyW: 'subdivide',
    KeyF: 'face',
    KeyX: 'erase',
    Delete: 'erase',
    KeyU: 'undo',
    Numpad1: 'front',
    Numpad3: 'right',
    Numpad7: 'top',
    Numpad0: 'free',
    Numpad5: 'perspective',
    Home: 'home',
    F12: 'render',
  };

  /**
   * The pointer's last place is the start of the transform; `hover` reports the later ones to
   * `modal.move`.
   */
  private begin(type: TransformType, takeBack?: () => void): void {
    this.modal.begin(type, this.pointer.x, this.pointer.y, takeBack);
  }

  /**
   * The order of the checks decides who gets a key: typing in a field comes first, then Ctrl or
   * Cmd with Z, an open menu, a running transform, and last the shortcuts. So Escape closes a menu
   * or cancels a transform before it disarms the border. For Space, the pointer's height is raised
   * by the host's offset, because the pointer is measured from the canvas but the menu is placed
   * in the root.
   */
  private key(event: KeyboardEvent): void {
    const { code, key } = event;
    if (event.target instanceof HTMLInputElement || event.altKey) return;
    if (event.ctrlKey || event.metaKey) {
      if (code !== 'KeyZ' || this.menu || this.modal.state) return;
      event.preventDefault();
      this.act('undo');
      return;
    }
    if (this.menu) {
      this.menuKey(event);
      return;
    }
    if (this.modal.state) {
      if (code === 'Escape') this.modal.cancel();
      else if (code === 'Enter' || code === 'Space' || code === 'NumpadEnter') this.modal.confirm();
      else this.modal.key(code, key);
      this.update();
    } else if (code === 'Space') this.openMenu({ x: this.pointer.x, y: this.pointer.y + this.host.offsetTop });
    else if (code === 'Escape') {
      this.borderArmed = false;
      this.part('.meshwright-render').hidden = true;
      this.update();
    } else if (code === 'KeyD' && event.shiftKey) this.act('duplicate');
    else if (transforms[code]) {
      this.begin(transforms[code]);
      // A transform that did not start leaves no state, and that is reported as an empty
      // selection.
      this.update(this.modal.state ? '' : NOTHING);
    } else {
      const action = this.keys[code];
      // Returning here skips `preventDefault`, so keys without a use keep their meaning in the
      // browser.
      if (!action || (editOnly.includes(action) && !this.model.edit)) return;
      this.act(action);
    }
    event.preventDefault();
  }

  // ── The pointer ──

  private listen(): void {
    const { root, host, life } = this;
    const { signal } = life;
    root.addEventListener('keydown', (event) => this.key(event), { signal });
    root.addEventListener(
      'click',
      (event) => {
        const button = (event.target as HTMLElement).closest<HTMLElement>('[data-action], [data-context]');
        if (!button) return;
        const { action, context } = button.dataset;
        // The panel changes before the action runs, so the action already sees the new context. A
        // button with only a context still needs its own update.
        if (context) this.context = context as Context;
        if (action) this.act(action);
        else this.update();
        // Back to the root, so that the next key is a shortcut and does not press the button
        // again. An open menu keeps the focus it has just taken.
        if (!this.menu) root.focus({ preventScroll: true });
      },
      { signal },
    );
    root.addEventListener('change', (event) => this.readField(event.target as HTMLInputElement), { signal });
    host.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
    host.addEventListener('pointerdown', (event) => this.press(event), { signal });
    host.addEventListener('pointermove', (event) => this.hover(event), { signal });
    host.addEventListener(
      'wheel',
      (event) => {
        event.preventDefault();
        // Only the direction of the wheel counts, not its speed: one event takes a distance of 9
        // to 9.9 or to about 8.18, within 1.5 and 80. `preventDefault` works here because the
        // listener is not passive.
        this.viewport.distance = Math.min(80, Math.max(1.5, this.viewport.distance * 1.1 ** Math.sign(event.deltaY)));
        this.update();
      },
      { signal, passive: false },
    );
    this.part('.meshwright-render').addEventListener('click', () => this.act('hide'), { signal });
  }

  private readField(input: HTMLInputElement): void {
    const { active } = this.model;
    // A comma is taken for the decimal point, so "1,5" gives 1.5.
    const value = Number(input.value.replace(',', '.'));
    const field = input.dataset.field as (typeof fields)[number] | undefined;
    if (!active || !field) return;
    // `Number` makes 0 of an empty text, so blanks are refused separately. After a refused input
    // the old value stays and the update below writes it back.
    if (Number.isFinite(value) && input.value.trim() !== '') {
      const typed = field === 'rot' ? (value * Math.PI) / 180 : value;
      active[field] = active[field].map((old, at) =>
        at === Number(input.dataset.axis) ? typed : old,
      ) as unknown as Vector;
    }
    // `syncFields` passes over the focused field, so the focus must go before the update or the
    // typed text would stay unformatted.
    input.blur();
    this.root.focus({ preventScroll: true });
    this.update();
  }

  private placeOf(event: MouseEvent): Place {
    const { left, top } = this.viewport.canvas.getBoundingClientRect();
    return { x: event.clientX - left, y: event.clientY - top };
  }

  private hover(event: PointerEvent): void {
    // Noted even when no transform runs, for the one that a key may start next.
    this.pointer = this.placeOf(event);
    if (!this.modal.state) return;
    this.modal.move(this.pointer.x, this.pointer.y);
    this.update();
  }

  /**
   * A press on the rendered picture only hides it. During a transform, the left button confirms
   * and the others cancel, and nothing is selected. Otherwise the middle button orbits, the right
   * one selects, and the left one draws an armed border in edit mode or else places the cursor.
   */
  private press(event: PointerEvent): void {
    const at = this.placeOf(event);
    this.pointer = at;
    this.root.focus({ preventScroll: true });
    if ((event.target as HTMLElement).classList.contains('meshwright-render')) {
      (event.target as HTMLElement).hidden = true;
      return;
    }
    this.closeMenu();
    if (this.modal.state) {
      if (event.button === 0) this.modal.confirm();
      else this.modal.cancel();
    } else if (event.button === 1) this.orbit(event);
    else if (event.button === 2) this.select(at, event.shiftKey);
    else if (this.borderArmed && this.model.edit) this.drawBorder(event, at);
    else this.setCursor(at);
    event.preventDefault();
    this.update();
  }

  /** Hears the pointer until the button is released. */
  private follow(down: PointerEvent, move: (event: PointerEvent) => void, end: () => void = () => {}): void {
    const { host } = this;
    // With the pointer captured, the drag goes on outside the view and its release is still heard.
    host.setPointerCapture(down.pointerId);
    const dragging = this.life.child();
    const { signal } = dragging;
    host.addEventListener('pointermove', move, { signal });
    for (const name of ['pointerup', 'pointercancel'] as const)
      host.addEventListener(
        name,
        () => {
          // The drag's listeners go first, so `end` runs once; the update comes after it and draws
          // what it changed.
          dragging.end();
          end();
          this.update();
        },
        { signal },
      );
  }

  private orbit(down: PointerEvent): void {
    // Moved along with each event, so every step is measured from the one before and not from the
    // press.
    let last = this.placeOf(down);
    this.follow(down, (event) => {
      const now = this.placeOf(event);
      const [dx, dy] = [now.x - last.x, now.y - last.y];
      const { viewport } = this;
      // The target moves against the drag, so the scene seems to follow the pointer.
      if (event.shiftKey) viewport.target = subtract(viewport.target, viewport.worldStep(dx, dy, viewport.target));
      else {
        viewport.turn -= dx * 0.009;
        // The limit lies just short of a quarter turn, so the view can't tip over the top. A drag
        // of 100 pixels changes the angle by 0.9.
        viewport.tilt = Math.max(-1.57, Math.min(1.57, viewport.tilt + dy * 0.009));
      }
      last = now;
      this.update();
    });
  }

  private drawBorder(down: PointerEvent, from: Place): void {
    const { viewport } = this;
    // The frame holds points like those that `project` gives; only x and y matter for a corner, so
    // the depth is filled with 0.
    const seen = ({ x, y }: Place) => ({ x, y, depth: 0 });
    viewport.frame = [seen(from), seen(from)];
    this.follow(
      down,
      (event) => {
        viewport.frame = [seen(from), seen(this.placeOf(event))];
        this.update();
      },
      () => {
        // Shift counts as it was at the press, not at the release. The frame is cleared after its
        // corners are used and before the last redraw, so no rectangle stays behind.
        if (viewport.frame) viewport.borderSelect(...viewport.frame, down.shiftKey);
        viewport.frame = null;
        this.borderArmed = false;
      },
    );
  }

  private setCursor({ x, y }: Place): void {
    const { viewport, model } = this;
    const seen = viewport.project(model.cursor);
    // Moves the cursor by the way from where it is seen to the press. Seen at 100 and pressed at
    // 130, the step is for -30, and taking it away goes 30 to the right. A cursor that can't be
    // projected stays.
    if (seen) model.cursor = subtract(model.cursor, viewport.worldStep(seen.x - x, seen.y - y, model.cursor));
  }

  /** Selects the nearest vertex, the face under the pointer, or outside of edit mode an object. */
  private select(at: Place, extend: boolean): void {
    const { model, viewport } = this;
    const { active, mesh } = model;
    const far = (point: Vector) => {
      // A point that can't be projected is endlessly far, so it never comes within reach.
      const seen = viewport.project(point);
      return seen ? Math.hypot(seen.x - at.x, seen.y - at.y) : Number.POSITIVE_INFINITY;
    };
    if (!model.edit || !active || !mesh) {
      const reach = model.objects.map((object) => {
        const points = object.mesh?.vertices.map((point) => model.toWorld(object, point)) ?? [];
        // The object's own place counts beside its vertices, so one without a mesh can be picked
        // too. With no objects the minimum is infinite and the active one stays.
        return Math.min(far(object.loc), ...points.map(far));
      });
      const nearest = Math.min(...reach);
      if (nearest < 60) model.active = model.objects[reach.indexOf(nearest)]!;
      return;
    }
    const distances = mesh.vertices.map((point) => far(model.toWorld(active, point)));
    const picked = this.faceMode ? this.faceAt(at) : [distances.indexOf(Math.min(...distances))];
    // A miss leaves the selection as it was, even without Shift. This also catches a mesh without
    // vertices, where the index is -1 but the distance is infinite.
    if (!picked || (!this.faceMode && Math.min(...distances) > 40)) return;
    // With Shift a pick works as a switch: if 0 and 1 are selected, picking face 0, 1, 2, 3 adds 2
    // and 3, and picking it again removes all four. This is settled before the set changes.
    const taken = extend && picked.every((vertex) => active.selected.has(vertex));
    if (!extend) active.selected.clear();
    for (const vertex of picked) {
      if (taken) active.selected.delete(vertex);
      else active.selected.add(vertex);
    }
  }

  private faceAt({ x, y }: Place): number[] | null {
    const { model, viewport } = this;
    const { active, mesh } = model;
    let nearest: number[] | null = null;
    let depth = 0;
    for (const face of mesh?.faces ?? []) {
      const corners = face.map((vertex) => viewport.project(model.toWorld(active!, mesh!.vertices[vertex]!)));
      // A face with even one corner that can't be projected is passed over, so the tests below
      // have all their points.
      if (corners.includes(null)) continue;
      let inside = false;
      corners.forEach((a, i) => {
        const b = corners[(i + 1) % corners.length]!;
        // Each edge that crosses the pointer's height to its right flips the answer, so an odd
        // count means inside. In a square from 0 to 10, the point 5, 5 meets only the edge at 10.
        // Level edges fail the first test, so nothing is divided by zero.
        if (a!.y > y !== b.y > y && x < a!.x + ((y - a!.y) * (b.x - a!.x)) / (b.y - a!.y)) inside = !inside;
      });
      const near = corners.reduce((sum, corner) => sum + corner!.depth, 0) / corners.length;
      // The greatest mean depth wins, and on a tie the earlier face stays. Starting at 0, a mean
      // of 0 or less is never taken.
      if (inside && near > depth) [nearest, depth] = [face, near];
    }
    return nearest;
  }

  // ── Pictures and files ──

  /** Shows another model in place of this one. */
  open(text: string, fileName: string): void {
    // Menu and transform belong to the model on show, so both end before it is replaced.
    this.closeMenu();
    if (this.modal.state) this.modal.cancel();
    // Only the last ending is cut: "LAMP.V2.VID" becomes "LAMP.V2", and a name without a dot stays
    // whole.
    const opened = this.model.open(text, fileName.replace(/\.[^.]*$/, ''));
    this.update(`${opened ? 'OPENED' : 'NOT A MESH'}: ${fileName.toUpperCase()}`);
  }

  private render(): void {
    const canvas = this.part('.meshwright-render') as HTMLCanvasElement;
    canvas.getContext('2d')!.putImageData(this.viewport.renderFrame(), 0, 0);
    canvas.hidden = false;
  }

  private savePicture(): string {
    // The picture is read from this canvas, so it must be drawn first; it also stays on show
    // afterwards.
    this.render();
    return this.save('FRAME', 'BMP', (this.part('.meshwright-render') as HTMLCanvasElement).toDataURL('image/png'));
  }

  /** Under the next free number in My Documents; says whether it is really there. */
  private save(name: string, ending: string, content: string, onKept = () => {}): string {
    let number = 1;
    // A function, so that it follows the counter: with 1 and 2 taken, the search, the writing and
    // the message all use 3.
    const fileName = () => `${name}${twoDigits(number)}.${ending}`;
    while (vfs.exists(paths.documents, fileName())) number++;
    const kept = vfs.writeFile(paths.documents, fileName(), content);
    // Runs only after a successful write, so an export that failed does not mark the model as
    // saved.
    if (kept) onKept();
    return kept ? `SAVED: C:\\MY DOCUMENTS\\${fileName()}` : 'THE DISK IS FULL';
  }
}
