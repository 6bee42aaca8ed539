/*
 * Runs the photo mode as one screen on the menu stack: the constructor snapshots clock, weather
 * and wetness and hooks into the painter, and close() undoes both. Keys, pointer, wheel and
 * gamepad change a pose, held as yaw, pitch and dist in orbit or with pos in free flight, which
 * place() turns into the eye given to the UI. frame() copies the options into the live game, moves
 * the camera and scans for landmarks on a timer. take() scans afresh, renders and composes a
 * still, pays for new landmarks and stores the picture.
 */
import { make } from '#lib/make.ts';
import { BY_ID } from '../cars/catalogue.ts';
import { clamp, fmtCR, lerp } from '../core/math.ts';
import { M4 } from '../core/matrices.ts';
import type { Game } from '../drive/game.ts';
import { WEATHER } from '../drive/weather.ts';
import type { Press, Screen } from '../front/menus.ts';
import type { UI } from '../front/ui.ts';
import { animate } from '../people/driver.ts';
import type { CarState } from '../view/car-drawing.ts';
import type { Air } from '../view/light.ts';
import type { CameraInput, Tone } from '../view/renderer.ts';
import { album } from './album.ts';
import { vfsDir } from './folder.ts';
import { type Caption, FILTERS, framed, stamp } from './looks.ts';
import { defaults, type Options, optionsFrom, type Row, rows } from './options.ts';
import {
  type Award,
  award,
  type CaptureSize,
  captureSize,
  isBehindTree,
  rayHit,
  type Target,
  targets,
} from './rules.ts';

type Place = [x: number, y: number, z: number];
/**
 * Result of one look through the finder: whether the car's middle lies inside the crop, and which
 * landmarks passed the tests of size and sight.
 */
interface Scan {
  car: boolean;
  found: Target[];
}
/** Metres from the car, and millimetres of the lens. */
const REACH = { dist: [1.6, 34], fl: [12, 300] } as const;
/**
 * Goes both to camera() and to the depth of field in post(). The two must agree, since a depth
 * value means a distance only for the planes it was drawn with.
 */
const LENS = { near: 0.12, far: 3000 };
/**
 * Keys that act for as long as they are down: key() puts them in held and move() reads them once a
 * frame.
 */
const moves = new Set(['KeyW', 'KeyA', 'KeyS', 'KeyD', 'KeyQ', 'KeyE']);
/**
 * Vertical angle in degrees for a film 24 mm high, 12 being half of it: 12 mm gives 90°, 35 mm
 * about 38°, 300 mm under 5°.
 */
const fovOf = (fl: number) => (2 * Math.atan(12 / fl) * 180) / Math.PI;

/** A photographer walks round the car, or away from it, while the world stands still. */
export class Mode {
  readonly ui: UI;
  readonly game: Game;
  readonly o: Options;
  readonly held = new Set<string>();
  readonly scr: Screen;
  /**
   * Radians, and the direction of the look in both modes, not the camera's place round the car. At
   * 0 the look goes along -z; growing yaw turns it towards +x.
   */
  yaw: number;
  pitch = -0.12;
  dist = 6.4;
  /**
   * Where the photographer stands in free flight. eye is the place after walls, ground and range
   * have had their say, and in free flight place() copies it back here.
   */
  pos: Place = [0, 0, 0];
  eye: Place = [0, 0, 0];
  /**
   * The car's middle as shares of the view from 0 to 1, or null while it is behind the camera.
   * scan() sets it, so post() may use a value up to 0.45 s old.
   */
  carUv: readonly [number, number] | null = null;
  last: Scan = { car: false, found: [] };
  bare = false;
  /**
   * Keeps frame() and a second take() out while a still is being made.
   */
  busy = false;
  flash = 0;
  private scanT = 0;
  private noteT = 0;
  /**
   * Changed in take() alone, so the seed handed to post() holds still in the finder and differs
   * from one picture to the next.
   */
  private seed = 1;
  private readonly pad = { x: 0, y: 0, lx: 0, ly: 0, up: 0, down: 0 };
  private readonly all: readonly Target[];
  private location: { district: string; street: string } | undefined;
  /**
   * The game's state as it was on entry. frame() writes over the live values, so this is what a
   * cleared weather choice, reset() and close() go back to.
   */
  private readonly before: { clock: number; wx: Air & { id: string }; wetK: number };
  private readonly listening = new AbortController();
  private readonly finder = make('canvas', 'apxa-ph-finder');
  private readonly flashEl = make('i', 'apxa-ph-flash');
  private readonly noteEl = make('div', 'apxa-ph-note');
  private readonly counter = make('b');
  /**
   * Filled by element(), which therefore has to run before the first refreshRows().
   */
  private readonly rowEls: { row: Row; el: HTMLButtonElement; value: HTMLElement }[] = [];

  constructor(ui: UI, game: Game) {
    this.ui = ui;
    this.game = game;
    const { veh, wx, clock, wetK, profile } = game;
    // wx is copied, not referenced: frame() assigns into game.wx itself and would otherwise change
    // the snapshot too.
    this.before = { clock, wx: { ...wx }, wetK };
    // The hour is taken from the game, over the default of 12, so opening the mode does not move
    // the sun.
    this.o = { ...optionsFrom(profile.photoOpt), clock };
    // Starts about 143° off the car's own yaw, so the first view is not along its axis.
    this.yaw = veh.yaw + 2.5;
    this.all = targets(game.world);
    this.scr = {
      el: this.element(),
      isPhoto: true,
      onKey: (event) => this.key(event),
      frame: (dt) => this.frame(dt),
      onClose: () => this.close(),
    };
    const { painter } = ui;
    painter.hasMarkers = false;
    painter.renderer.forcePost = true;
    // These two hooks stay on the painter until close() clears them. They read o at the time of
    // drawing, so a changed row shows without further wiring.
    painter.pose = (state) => this.carState(state);
    painter.post = (tone) => this.post(tone);
    const { signal } = this.listening;
    window.addEventListener('keyup', ({ code }) => this.held.delete(code), { signal });
    // No keyup arrives for a key let go while the window is out of focus; without this the camera
    // would drift on after the return.
    window.addEventListener('blur', () => this.held.clear(), { signal });
    this.place();
    this.refreshRows();
  }

  /** Where the camera looks, and the point that must stay in sight. */
  private get target(): Place {
    const { veh } = this.game;
    return [veh.x, veh.y + BY_ID[veh.spec.id]!.sh.h * 0.5, veh.z];
  }
  /**
   * Unit vector of the look. With yaw 0 and pitch 0 it is (0, 0, -1); place(), move(), wheel() and
   * camera() rely on its length being 1.
   */
  private get way(): Place {
    const { yaw, pitch } = this;
    return [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), -Math.cos(yaw) * Math.cos(pitch)];
  }

  // ── The page ──

  private element(): HTMLElement {
    const { menus } = this.ui;
    const area = make('div', 'apxa-ph-area');
    const panel = make('div', 'apxa-ph-panel');
    const shoot = menus.button('Снять', () => void this.take(), 'apxa-main');
    shoot.dataset.first = '1';
    panel.append(make('header', 'apxa-row', shoot, this.counter));
    for (const row of rows) {
      const value = make('span');
      // Pressing a row steps it forwards, while the sideways action passes its own direction to
      // the same adjust().
      const el = menus.nav(
        make('button', 'apxa-opt', row.label, value),
        () => this.adjust(row, 1),
        (way) => this.adjust(row, way),
      );
      el.type = 'button';
      panel.append(el);
      this.rowEls.push({ row, el, value });
    }
    panel.append(
      menus.button('Сбросить', () => this.reset()),
      menus.button('Альбом', () => void album(this.ui)),
      menus.button('Убрать камеру', () => menus.pop()),
      menus.hints(['Space', 'снять'], ['Tab', 'вокруг или свободно'], ['H', 'спрятать панель']),
    );
    const { signal } = this.listening;
    // Capture keeps a drag going when the pointer leaves the area, and lets the move handler
    // ignore a mouse that merely passes over.
    area.addEventListener('pointerdown', (event) => area.setPointerCapture(event.pointerId), { signal });
    area.addEventListener(
      'pointermove',
      ({ pointerId, movementX, movementY }) => area.hasPointerCapture(pointerId) && this.drag(movementX, movementY),
      { signal },
    );
    // passive must be false, or the browser would ignore the preventDefault() in wheel().
    area.addEventListener('wheel', (event) => this.wheel(event), { signal, passive: false });
    return make('section', 'apxa-scr apxa-photo', area, this.finder, panel, this.noteEl, this.flashEl);
  }

  /**
   * Rows depend on one another, such as focus on aperture, so a change to one option redraws the
   * whole panel. The counter shows the number the next picture will bear, hence the + 1.
   */
  refreshRows(): void {
    for (const { row, el, value } of this.rowEls) {
      const isOff = row.isOff?.(this.o) ?? false;
      el.classList.toggle('apxa-ph-off', isOff);
      value.textContent = row.text(this.o);
    }
    this.counter.textContent = `кадр ${this.game.profile.photoN + 1}`;
  }

  adjust(row: Row, way: number): void {
    if (row.isOff?.(this.o)) return;
    // The mode cannot simply be stepped like another option: switchMode() also converts the pose,
    // without which the view would jump.
    if (row.key === 'mode') this.switchMode();
    else row.step(this.o, way);
    this.ui.audio.play('blip');
    this.refreshRows();
  }
  reset(): void {
    // Mode is kept because a bare change of it would skip the conversion in switchMode(). The hour
    // returns to the game's own, not to the 12 of defaults(). Yaw, pitch and distance are not
    // options and stay as they are.
    Object.assign(this.o, defaults(), { mode: this.o.mode, clock: this.before.clock });
    this.refreshRows();
    this.note('Настройки сброшены', '');
  }
  note(title: string, body: string, picture = '', bad = false): void {
    this.noteEl.replaceChildren(
      ...(picture ? [Object.assign(make('img'), { src: picture, alt: '' })] : []),
      make('b', '', title),
      ...(body ? [make('p', '', body)] : []),
    );
    this.noteEl.className = `apxa-ph-note on${bad ? ' bad' : ''}`;
    // Seconds on show, counted down in frame(); bad news stays longer.
    this.noteT = bad ? 6 : 4.5;
  }

  // ── Hands ──

  drag(dx: number, dy: number): void {
    // Radians per pixel. Up to 35 mm the full rate holds, and beyond it the rate falls with the
    // angle of view: at 70 mm it is halved. In orbit a drag of 100 pixels at 35 mm turns 100 *
    // 0.0042 * 1.4, about 0.59 radians.
    const k = 0.0042 * Math.min(1, 35 / this.o.fl) * (this.o.mode === 'orbit' ? 1.4 : 1);
    this.yaw += dx * k;
    // Both limits stop short of straight up or down (about 1.57), where the look has no horizontal
    // part left to take a sideways direction from.
    this.pitch = clamp(this.pitch - dy * k, -1.45, 1.3);
  }
  wheel(event: Pick<WheelEvent, 'deltaY' | 'shiftKey' | 'preventDefault'> & { deltaX?: number }): void {
    event.preventDefault();
    // With Shift, some machines turn a wheel sideways.
    const delta = clamp(event.deltaY || (event.deltaX ?? 0), -300, 300);
    // Exponential, so equal turns back and forth cancel out, except at the limits. A delta of 100
    // makes the lens about 11% shorter, or in orbit the distance about 13% longer; in free flight
    // it steps back 1.2 m along the look.
    if (event.shiftKey) this.o.fl = clamp(this.o.fl * Math.exp(-0.0012 * delta), ...REACH.fl);
    else if (this.o.mode === 'orbit') this.dist = clamp(this.dist * Math.exp(0.0012 * delta), ...REACH.dist);
    else this.pos = this.pos.map((at, k) => at - 0.012 * delta * this.way[k]!) as Place;
    this.refreshRows();
  }

  switchMode(): void {
    const { o, eye, target } = this;
    if (o.mode === 'orbit') {
      o.mode = 'free';
      // Copied from the corrected eye, so free flight begins exactly where the orbit was seen
      // from.
      this.pos = [...eye];
    } else {
      o.mode = 'orbit';
      const [dx, dy, dz] = [target[0] - eye[0], target[1] - eye[1], target[2] - eye[2]];
      const away = Math.hypot(dx, dy, dz) || 1;
      // Undoes the formula of way for the line from eye to car. With dx 3, dy 0 and dz -4 the
      // distance is 5, the yaw atan2(3, 4), about 0.64, and the pitch 0. The camera turns to face
      // the car, and from beyond 34 m it is also drawn in to that distance.
      this.yaw = Math.atan2(dx, -dz);
      this.pitch = Math.asin(dy / away);
      this.dist = clamp(away, ...REACH.dist);
    }
    this.ui.audio.play('blip');
    this.refreshRows();
  }

  /**
   * Returns true for a key that was used, false to leave it to others. preventDefault is called
   * apart from its event, so whoever builds a Press must supply a function that needs no this.
   */
  key({ code, repeat, preventDefault }: Press): boolean {
    if (moves.has(code)) {
      // A controller has sticks for that.
      if (preventDefault) this.held.add(code);
    } else if (code === 'Space' || code === 'Pad2') {
      // A held key repeats; without the check it would shoot picture after picture.
      if (!repeat) void this.take();
    } else if (code === 'KeyH' || code === 'Pad3') {
      if (!repeat) this.hide();
    } else if (code === 'KeyG' || code === 'Pad8') void album(this.ui);
    else if (code === 'Tab' || code === 'Pad10') {
      if (!repeat) this.switchMode();
    } else if (code === 'KeyV') this.ui.menus.pop();
    else return false;
    preventDefault?.();
    return true;
  }
  hide(): void {
    this.bare = !this.bare;
    this.scr.el.classList.toggle('bare', this.bare);
  }

  /**
   * Replaces the whole pad state, so an unplugged controller reads as zeros instead of its last
   * values.
   */
  private readPad(): void {
    const found = navigator.getGamepads?.().find((one) => one?.connected);
    const axis = (at: number) => {
      const value = found?.axes[at] ?? 0;
      // Worn sticks rarely rest at exactly 0; deflections under 0.15 are dropped so the camera
      // does not creep.
      return Math.abs(value) < 0.15 ? 0 : value;
    };
    Object.assign(this.pad, {
      lx: axis(0),
      ly: axis(1),
      x: axis(2),
      y: axis(3),
      down: found?.buttons[6]?.value ?? 0,
      up: found?.buttons[7]?.value ?? 0,
    });
  }
  private move(dt: number): void {
    this.readPad();
    const { pad, o } = this;
    const pressed = (more: string, less: string) => (this.held.has(more) ? 1 : 0) - (this.held.has(less) ? 1 : 0);
    const side = pressed('KeyD', 'KeyA') + pad.lx;
    // Sticks report forwards as negative, hence the minus.
    const ahead = pressed('KeyW', 'KeyS') - pad.ly;
    const up = pressed('KeyE', 'KeyQ') + pad.up - pad.down;
    // A stick held fully over counts as a pointer dragged 420 pixels a second, so the lens slows
    // it just as it slows the mouse.
    if (pad.x || pad.y) this.drag(pad.x * dt * 420, pad.y * dt * 420);
    if (o.mode === 'orbit') {
      // Going right round the car means looking further left, so yaw falls as side grows. Likewise
      // the camera rises by lowering its pitch, the eye lying opposite to the look.
      this.yaw -= side * dt * 1.1;
      this.pitch = clamp(this.pitch - up * dt * 0.7, -1.45, 1.3);
      this.dist = clamp(this.dist * Math.exp(-ahead * dt * 1.2), ...REACH.dist);
      return;
    }
    const [fx, fy, fz] = this.way;
    // Sideways motion uses the look's horizontal part scaled back to length 1, so strafing keeps
    // its 6 m a second however steeply the camera is tilted.
    const flat = Math.hypot(fx, fz) || 1;
    const pace = 6 * dt;
    this.pos = [
      this.pos[0] + (fx * ahead - (fz / flat) * side) * pace,
      this.pos[1] + (fy * ahead + up) * pace,
      this.pos[2] + (fz * ahead + (fx / flat) * side) * pace,
    ];
  }

  // ── The camera ──

  /** Never in a wall, in the ground or farther away than one may walk. */
  place(): void {
    const { o, target, way, dist } = this;
    const { world } = this.game;
    // In orbit the eye lies dist metres behind the look, seen from the car. In free flight pos is
    // copied, because eye[1] is written to below.
    let eye: Place = o.mode === 'orbit' ? (target.map((at, k) => at - way[k]! * dist) as Place) : [...this.pos];
    const away = Math.hypot(eye[0] - target[0], eye[1] - target[1], eye[2] - target[2]);
    // Share of the line from car to eye that may be used. In free flight 90 m is the range: at 100
    // m the share is at most 0.9.
    const clear = Math.min(rayHit(world, target, eye), o.mode === 'free' && away > 90 ? 90 / away : 1);
    // Stops 0.3 m short of the wall, but no nearer the car than 12% of the way. With the eye 6 m
    // off and a wall at 0.5, the share becomes 0.5 - 0.05 = 0.45, or 2.7 m.
    if (clear < 1)
      eye = eye.map((at, k) => lerp(target[k]!, at, Math.max(0.12, clear - 0.3 / Math.max(1, away)))) as Place;
    // Comes after the pull towards the car, since that changes the spot whose ground height
    // counts.
    eye[1] = Math.max(eye[1], world.ground(eye[0], eye[2], eye[1] + 1) + 0.22, 0.3);
    this.eye = eye;
    // Writing back keeps pos from running on behind a wall, which would have to be flown back
    // first. In orbit dist is left alone, so the camera returns to its distance once the wall is
    // out of the way.
    if (o.mode === 'free') this.pos = [...eye];
    this.ui.lookThrough(this.camera());
  }
  camera(): CameraInput {
    const { eye, way, o } = this;
    const [fx, fy, fz] = way;
    const flat = Math.hypot(fx, fz) || 1;
    // Level by construction, so the horizon tilts by roll alone. up is the cross product of right
    // and look; for a look along -z they are (1, 0, 0) and (0, 1, 0).
    const right: Place = [-fz / flat, 0, fx / flat];
    const up: Place = [right[1] * fz - right[2] * fy, right[2] * fx - right[0] * fz, right[0] * fy - right[1] * fx];
    const a = (o.roll * Math.PI) / 180;
    // Roll leans the up vector towards right by the angle a and leaves the direction of the look
    // as it is.
    const [ux, uy, uz] = up.map((at, k) => at * Math.cos(a) + right[k]! * Math.sin(a)) as Place;
    const fov = fovOf(o.fl);
    return {
      x: eye[0],
      y: eye[1],
      z: eye[2],
      tx: eye[0] + fx * 10,
      ty: eye[1] + fy * 10,
      tz: eye[2] + fz * 10,
      ux,
      uy,
      uz,
      fov,
      ...LENS,
      lodK: Math.min(1, Math.tan((fov * Math.PI) / 360) / Math.tan((31 * Math.PI) / 180)),
    };
  }

  /**
   * Hook for the painter: null leaves the car out. The options go into a copy of the state, but
   * the driver in it is a shared object and is changed in place.
   */
  carState(state: CarState): CarState | null {
    const { o, eye } = this;
    if (o.car === 'hide') return null;
    const forced = (wish: string, own: number) => (wish === 'auto' ? own : wish === 'on' ? 1 : 0);
    const lights = forced(o.lights, state.lights ?? 0);
    const result: CarState = {
      ...state,
      lights,
      popup: forced(o.lights, state.popup ?? 0),
      brake: forced(o.brake, state.brake ?? 0),
    };
    // Compared with null because 0 is a real choice, wheels straight; null keeps the car's own
    // angle. The option is in degrees, the state in radians.
    if (o.steer !== null) result.steer = (o.steer * Math.PI) / 180;
    const { driver } = state;
    if (o.driver === 'hide') result.driver = undefined;
    else if (driver) {
      const [dx, dz] = [eye[0] - state.x, eye[2] - state.z];
      const [c, s] = [Math.cos(state.yaw), Math.sin(state.yaw)];
      // The offset to the eye, turned by the car's yaw into the car's own axes and measured from 1
      // m above its origin.
      driver.gaze = o.gaze === 'camera' ? [dx * c + dz * s, eye[1] - state.y - 1, dz * c - dx * s] : null;
      // Speed and forces are zero, so the driver sits as in a standing car while the hands follow
      // the chosen steering.
      animate(driver, 1 / 60, {
        steer: result.steer ?? 0,
        speed: 0,
        latG: 0,
        lonG: 0,
        yawRate: 0,
        heave: 0,
        back: false,
      });
    }
    return result;
  }

  post(tone: Tone): Tone {
    const { o, game, carUv, ui } = this;
    const isRetro = ui.painter.renderer.preset === 'retro';
    const filter = FILTERS[o.filter] ?? FILTERS.none!;
    const base: Tone = isRetro ? { ...tone, bloom: 0, rays: 0, sat: 1, contrast: 1, tint: [1, 1, 1] } : tone;
    const high = ui.view.height;
    // Largest blur radius in pixels, growing with the picture's height: 20 at 720 rows and 40 from
    // 1440 on.
    const maxR = Math.min(40, (20 * high) / 720);
    const focus = o.focus || Math.hypot(...this.eye.map((at, k) => at - this.target[k]!));
    // What a lens of that length and opening makes of a point, on 24 millimetres of film.
    const circle = o.ap ? o.fl ** 2 / (o.ap * Math.max(50, focus * 1000 - o.fl)) : 0;
    return {
      ...base,
      expo: base.expo * 2 ** o.ev,
      contrast: base.contrast * (1 + o.con / 100),
      sat: (base.sat * o.sat) / 100,
      vig: isRetro ? 0 : o.vig / 100 + 0.1 * game.wx.storm,
      blur: (0.9 * o.blur) / 100,
      ...(carUv && { blurC: carUv }),
      mat: filter.mat,
      off: filter.off3,
      grain: (0.16 * o.grain) / 100,
      seed: this.seed % 97,
      ...(o.ap > 0 && { dof: { ...LENS, focus, k: ((circle / 24) * high) / maxR, maxR } }),
    };
  }

  // ── A frame ──

  frame(dt: number): void {
    const { ui, game, o } = this;
    // Stands idle while another screen, such as the album, is on top.
    if (ui.menus.top !== this.scr || this.busy) return;
    this.move(Math.min(0.1, dt));
    game.clock = o.clock;
    // Assigned into the same wx object so others holding it see the change. It is redone each
    // frame, so clearing the choice brings the earlier weather back at once.
    Object.assign(game.wx, o.wx ? { ...WEATHER[o.wx]!.air, id: o.wx } : this.before.wx);
    game.wetK = o.wx ? WEATHER[o.wx]!.air.wet : this.before.wetK;
    game.world.wet = game.wetK;
    ui.painter.renderer.wantDepth = o.ap > 0;
    ui.painter.hidesOthers = o.others === 'hide';
    this.place();
    this.flash = Math.max(0, this.flash - dt / 0.4);
    // Squared, so the flash drops fast and then lingers: halfway through its 0.4 s the opacity is
    // about 0.24.
    this.flashEl.style.opacity = String(0.95 * this.flash ** 2);
    this.noteT -= dt;
    if (this.noteT < 0) this.noteEl.classList.remove('on');
    this.scanT -= dt;
    if (this.scanT <= 0) this.scan();
    if (!this.bare) this.drawFinder();
  }

  private get aspect(): number {
    const { view } = this.ui;
    return this.o.aspect || view.width / view.height;
  }
  /** The middle of the screen is 0, its edges 1; null behind the camera. */
  private project(
    vp: readonly number[] | Float32Array,
    x: number,
    y: number,
    z: number,
  ): readonly [number, number] | null {
    const [px, py, , w] = M4.apply(vp as never, x, y, z);
    return w > 0 ? [px, py] : null;
  }

  /** What stands in the picture, large enough and with nothing before it. */
  scan(): void {
    // Seconds until the next scan; the sight lines are too much work to trace on every frame.
    this.scanT = 0.45;
    const { ui, eye, target, game } = this;
    const A = ui.view.width / ui.view.height;
    const { vp } = ui.painter.renderer.camera(this.camera(), A);
    // Half extents of the crop in the units of project(). A square picture on a 16 : 9 view keeps
    // the full height and 0.5625 of the width.
    const [wide, high] = [Math.min(1, this.aspect / A), Math.min(1, A / this.aspect)];
    const isIn = (place: readonly [number, number] | null) =>
      place !== null && Math.abs(place[0]) < wide && Math.abs(place[1]) < high;
    const car = this.project(vp, ...target);
    this.carUv = car && [clamp(car[0] * 0.5 + 0.5, 0, 1), clamp(car[1] * 0.5 + 0.5, 0, 1)];
    this.last = {
      car: this.o.car === 'show' && isIn(car),
      found: this.all.filter(({ x, y, z, h, r }) => {
        const away = Math.hypot(x - eye[0], z - eye[2]);
        // Height over distance must reach 0.07, less with a lens beyond 35 mm. A place 42 m high
        // counts up to 600 m away at 35 mm, and up to 1200 m at 70 mm; 1800 m is the end for any
        // lens.
        if (away > 1800 || h / Math.max(1, away) < 0.07 * Math.min(1, 35 / this.o.fl)) return false;
        const at: Place = [x, y + h * 0.7, z];
        if (!isIn(this.project(vp, ...at))) return false;
        // The sight line ends 3 m before the landmark's radius, so that its own walls do not hide
        // it. With r 5 at 100 m, 0.92 of the line is tested.
        const short = clamp(1 - (r + 3) / Math.max(1, away), 0, 1);
        const end = eye.map((from, k) => lerp(from, at[k]!, short)) as Place;
        return rayHit(game.world, eye, end) === 1 && !isBehindTree(game.world.trees, eye, end);
      }),
    };
  }

  private drawFinder(): void {
    const { finder, o, last } = this;
    const { clientWidth: w, clientHeight: h } = finder;
    const k = Math.min(2, devicePixelRatio || 1);
    // Setting a canvas size, even to the same value, wipes and reallocates it, hence the
    // comparison.
    if (finder.width !== Math.round(w * k)) finder.width = Math.round(w * k);
    if (finder.height !== Math.round(h * k)) finder.height = Math.round(h * k);
    const pen = finder.getContext('2d')!;
    pen.setTransform(k, 0, 0, k, 0, 0);
    pen.clearRect(0, 0, w, h);
    const a = this.aspect;
    // The largest rectangle of the chosen shape that fits: a square on 1600 by 900 is 900 wide
    // with bars of 350 at either side.
    const [cw, ch] = a >= w / h ? [w, w / a] : [h * a, h];
    const [x, y] = [(w - cw) / 2, (h - ch) / 2];
    pen.fillStyle = '#000000a8';
    pen.fillRect(0, 0, w, y);
    pen.fillRect(0, h - y, w, y);
    pen.fillRect(0, y, x, ch);
    pen.fillRect(w - x, y, x, ch);
    pen.strokeStyle = '#ffffff38';
    pen.lineWidth = 1;
    pen.beginPath();
    for (const t of [1 / 3, 2 / 3]) {
      pen.moveTo(x + cw * t, y);
      pen.lineTo(x + cw * t, y + ch);
      pen.moveTo(x, y + ch * t);
      pen.lineTo(x + cw, y + ch * t);
    }
    pen.stroke();
    const lines = [
      `${Math.round(o.fl)} мм${o.ap ? `  f/${String(o.ap).replace('.', ',')}` : ''}`,
      ...last.found.map(({ key, name }) => `${this.game.profile.photoLm.includes(key) ? '✓' : '★'} ${name}`),
    ];
    pen.font = 'bold 13px "Orvane Interface", Arial, sans-serif';
    pen.textAlign = 'right';
    for (const [at, line] of lines.entries()) {
      pen.fillStyle = '#0009';
      pen.fillText(line, x + cw - 15, y + 27 + at * 19);
      pen.fillStyle = line.startsWith('★') ? '#ffd45a' : '#fff';
      pen.fillText(line, x + cw - 16, y + 26 + at * 19);
    }
  }

  // ── The picture ──

  info(scan: Scan): Caption {
    const { game, o } = this;
    const { veh, world, profile, entry, race } = game;
    // Looked up once and kept, since the car stays put for as long as the mode is open.
    this.location ??= {
      district: world.districtAt(veh.x, veh.z)?.name ?? '',
      street: world.nearestRoad(veh.x, veh.z, 25)?.e.name ?? '',
    };
    const { district, street } = this.location;
    // A landmark names the picture when the car is in it as well; award() has no such condition.
    // The first one in the order of all wins.
    const landmark = scan.car ? scan.found[0]?.name : undefined;
    const { year, make: maker, model } = BY_ID[entry.id]!;
    return {
      place: landmark ?? (district || street || 'Рига'),
      street: landmark || district ? street : '',
      car: [year, maker, model].join(' '),
      clock: o.clock,
      weather: WEATHER[game.wx.id]?.name ?? '',
      day: profile.day,
      n: profile.photoN + 1,
      ev: race?.ev.name ?? '',
    };
  }

  compose({ ow, oh }: CaptureSize, a: number, caption: Caption): HTMLCanvasElement {
    const { view } = this.ui;
    const picture = Object.assign(document.createElement('canvas'), { width: ow, height: oh });
    const pen = picture.getContext('2d')!;
    pen.imageSmoothingQuality = 'high';
    const A = view.width / view.height;
    // Cuts the same centred shape out of the rendered view that drawFinder() outlined, so the
    // picture holds what the finder showed.
    const [w, h] = a >= A ? [view.width, view.width / a] : [view.height * a, view.height];
    pen.drawImage(view, (view.width - w) / 2, (view.height - h) / 2, w, h, 0, 0, ow, oh);
    if (this.o.stamp && this.o.frame !== 'instant') stamp(pen, ow, oh, caption);
    return framed(picture, this.o.frame, caption);
  }

  async take(): Promise<void> {
    if (this.busy) return;
    this.busy = true;
    const { ui, game, aspect } = this;
    // The scan must be fresh, as the timed one may predate the last camera move, and both the
    // caption and the reward rest on it.
    this.seed++;
    this.scan();
    const caption = this.info(this.last);
    let picture: HTMLCanvasElement;
    try {
      const { view, painter } = ui;
      const size = captureSize(view.width, view.height, aspect, painter.renderer.isSlow ? 720 : 1080, 2560);
      picture = ui.still(size.rw, size.rh, () => this.compose(size, aspect, caption));
    } catch (error) {
      this.busy = false;
      console.error(error);
      this.note('Не получилось', 'Плёнку заело. Попробуйте ещё раз.', '', true);
      return;
    }
    this.busy = false;
    this.flash = 1;
    ui.audio.play('shutter');
    // Counted after the still has succeeded, so a failed one uses up no number and earns nothing.
    // The caption was made earlier and already holds photoN + 1.
    game.profile.photoN++;
    const won = award(game, this.last.found, this.all.length);
    this.refreshRows();
    // busy is already false here, so the next picture can be taken while this one is being stored.
    await this.keep(picture, caption.n, won);
  }

  /** Into the machine's folder; where there is none, to wherever the browser puts things. */
  private async keep(picture: HTMLCanvasElement, n: number, won: Award | null): Promise<void> {
    const { ui, o } = this;
    const isCut = o.frame === 'post'; // Its edge is perforated.
    // JPEG has no transparency, which the perforated edge needs, so that frame is stored as PNG;
    // the 0.9 matters to JPEG alone.
    const content = picture.toDataURL(isCut ? 'image/png' : 'image/jpeg', 0.9);
    const name = `Рига ${String(n).padStart(4, '0')}.${isCut ? 'png' : 'jpg'}`;
    // Goes into the album's list, newest first and at most 24 long, before the folder is tried, so
    // the picture is there even if writing the file fails.
    ui.shots.unshift({ name, content });
    ui.shots.length = Math.min(24, ui.shots.length);
    const told = won
      ? `${won.found.map((one) => one.name).join(', ')}: +${won.xp} опыта, CR ${fmtCR(won.cr)}${won.bonus ? `. Сняты все места: CR ${fmtCR(won.bonus)}` : ''}`
      : '';
    const folder = await vfsDir(ui.hasMachine);
    if (folder?.fs.createFile(folder.path, name, content))
      this.note(told ? 'Есть!' : 'Снято', told || folder.path.slice(-2).join(' ▸ '), content);
    else if (ui.hasMachine) this.note('Снимок не сохранился', `Нет места или нет папки. ${told}`, content, true);
    else this.note(told ? 'Есть!' : 'Снято', told || 'Снимок в альбоме: оттуда его можно забрать', content);
  }

  close(): void {
    const { ui, game, before } = this;
    // Mode, hour and weather are dropped from what is stored; optionsFrom() narrows the rest
    // further when it is read back.
    const { mode: _, clock: _clock, wx: _wx, ...look } = this.o;
    game.profile.photoOpt = look;
    // The game's own values return before save(), so the photographer's hour and weather are not
    // what it finds.
    Object.assign(game, { clock: before.clock, wetK: before.wetK });
    Object.assign(game.wx, before.wx);
    game.world.wet = before.wetK;
    game.save();
    const { painter } = ui;
    painter.renderer.forcePost = painter.renderer.wantDepth = false;
    painter.hidesOthers = false;
    painter.hasMarkers = true;
    painter.pose = painter.post = undefined;
    if (ui.driver) ui.driver.gaze = null;
    ui.endPhoto();
    this.listening.abort();
  }
}
