/*
 * Gathers everything worth showing in the city into one list of markers and lets the player drag,
 * zoom and point at them. Pointing holds the view and the cursor in world units and turns mouse,
 * touch and key input into changes of these. After a move of the cursor, find picks the marker or
 * road under it, and use acts on that choice or sets a waypoint. Each frame hands the present
 * state to the renderer, so input never draws by itself.
 */
import { make } from '#lib/make.ts';
import { clamp, fmtCR } from '../../core/math.ts';
import { isOpen, openEvents } from '../../festival/contest.ts';
import { TYPES } from '../../festival/events.ts';
import { hasPerk } from '../../festival/perks.ts';
import { fastTravel, fastTravelCost, rumors } from '../../festival/progress.ts';
import { STUNT_NAMES, STUNTS } from '../../festival/stunts.ts';
import type { Menus, Press, Screen } from '../menus.ts';
import { eventCard } from './festival.ts';

/**
 * The Filter type is taken from these ids, so `as const` must stay: a new row here also widens the
 * type.
 */
const filters = [
  ['ev', 'Гонки'],
  ['st', 'Испытания'],
  ['bd', 'Щиты'],
  ['op', 'Площадки'],
  ['bf', 'Слухи'],
] as const;
type Filter = (typeof filters)[number][0];
/**
 * With r the marker is an area and not a point. Without act, pressing it sets a waypoint at the
 * cursor.
 */
export interface Marker {
  kind: Filter;
  x: number;
  z: number;
  name: string;
  sub: string;
  col: string;
  r?: number;
  act?: () => void;
}

/** What is on the map for this player. */
export function markersOf(menus: Menus): Marker[] {
  const { g } = menus;
  const { profile, world } = g;
  // Boards show once they are found, or with the 'nose' perk while they lie less than 300 from the
  // car at the time of the call.
  return [
    ...openEvents(profile)
      .filter((ev) => isOpen(profile, ev) && !(ev.id === 'prologue' && profile.prologue))
      .map((ev): Marker => {
        const [x, z] = ev.via[0]!;
        const { name, col } = TYPES[ev.type];
        const place = profile.results[ev.id]?.place;
        return {
          kind: 'ev',
          x,
          z,
          name: ev.name,
          sub: place ? `${name}, ${place}-е место` : name,
          col,
          act: () => eventCard(menus, ev, () => aim(menus, x, z)),
        };
      }),
    ...STUNTS.map((stunt): Marker => {
      // The world's own place for a jump comes first, then the stunt's point, then the first end
      // of its stretch.
      const [x, z] = world.jumps.get(stunt.id) ?? stunt.at ?? stunt.a!;
      const { name, col, unit } = STUNT_NAMES[stunt.kind];
      const best = profile.stunts[stunt.id];
      // No more than three limits may be reached, since repeat throws on the negative count that 3
      // - have would give.
      const have = stunt.stars.filter((limit) => (best ?? 0) >= limit).length;
      return {
        kind: 'st',
        x,
        z,
        name: stunt.name,
        sub: `${name} ${'★'.repeat(have)}${'·'.repeat(3 - have)}${best ? ` ${best} ${unit}` : ''}`,
        col,
      };
    }),
    ...world.boards
      .filter(
        ({ id, prop: { x, z } }) =>
          profile.boards.includes(id) || (hasPerk(profile, 'nose') && Math.hypot(x - g.veh.x, z - g.veh.z) < 300),
      )
      .map(({ id, prop: { x, z } }) => ({ id, x, z, kind: id.slice(0, 2) }))
      .map(
        ({ id, kind, x, z }): Marker => ({
          kind: 'bd',
          x,
          z,
          name: kind === 'ft' ? 'Щит с билетами' : 'Щит с опытом',
          sub: profile.boards.includes(id) ? 'был' : 'где-то здесь',
          col: kind === 'ft' ? '#2ac0a8' : '#ffd23a',
        }),
      ),
    ...world.map.OUTPOSTS.map((out): Marker => {
      // Only an outpost already visited, and only outside a race, gets an act. Otherwise a press
      // there just sets the waypoint.
      const has = profile.outposts.includes(out.id);
      const cost = fastTravelCost(g, out.id);
      return {
        kind: 'op',
        x: out.x,
        z: out.z,
        name: out.name,
        sub:
          has && g.race
            ? 'Автобус подождёт до финиша'
            : has
              ? cost
                ? `Переехать за ${fmtCR(cost)}`
                : 'Переехать даром'
              : 'Сюда ещё не доезжали',
        col: has ? '#ffffff' : '#7a848a',
        ...(has &&
          !g.race && {
            act: () =>
              menus.confirm(out.name, cost ? `Билет стоит ${fmtCR(cost)}.` : 'Билет ничего не стоит.', () => {
                // The trip can still be refused after the question; then the map stays open and
                // the camera is left alone.
                if (!fastTravel(g, out.id)) return;
                menus.ui.follower.cut();
                menus.closeAll();
              }),
          }),
      };
    }),
    ...rumors(g).map(
      ({ rumour, x, z, r }): Marker => ({ kind: 'bf', x, z, name: 'Говорят', sub: rumour, col: '#e0a060', r }),
    ),
  ];
}

function aim(menus: Menus, x: number, z: number): void {
  menus.g.waypoint = { x, z };
  menus.g.gpsT = 3;
  menus.closeAll();
}

/**
 * On the map z grows downwards, so the up arrow takes it down by one.
 */
const moves: Readonly<Record<string, readonly [number, number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/** What of the city is shown, and where in it the cursor points. */
class Pointing {
  /**
   * cx and cz are the middle of the view, x and z the cursor, all in world units.
   */
  cx: number;
  cz: number;
  /**
   * Canvas pixels per world unit: at 0.22 a stretch of 1000 takes 220 pixels.
   */
  zoom = 0.22;
  x: number;
  z: number;
  private readonly canvas: HTMLCanvasElement;
  /**
   * The last pointer position and the way travelled since the press; null while nothing is held.
   */
  private drag: { x: number; y: number; far: number } | null = null;

  constructor(canvas: HTMLCanvasElement, { x, z }: { x: number; z: number }) {
    this.canvas = canvas;
    this.x = this.cx = x;
    this.z = this.cz = z;
  }

  /** Mouse and fingers drag, point and press. */
  listen(find: () => void, use: () => void): void {
    const { canvas } = this;
    canvas.addEventListener('pointerdown', (event) => {
      if (event.button) return;
      this.drag = { x: event.clientX, y: event.clientY, far: 0 };
      // Keeps the moves coming when the pointer slides off the canvas, so a drag does not break
      // off at the edge.
      canvas.setPointerCapture(event.pointerId);
    });
    canvas.addEventListener('pointermove', (event) => {
      this.follow(event);
      find();
    });
    canvas.addEventListener('pointerup', (event) => {
      // Read before the drag is cleared. Up to 4 pixels of travel still count as a click, so a
      // shaky finger can press.
      const isClick = this.drag && this.drag.far <= 4;
      this.drag = null;
      this.toWorld(event);
      find();
      if (isClick) use();
    });
    // Scrolling down by 100 multiplies the zoom by exp(-0.15), about 0.86, and up by as much
    // undoes it. The clamp tames wheels that report huge steps.
    canvas.addEventListener('wheel', ({ deltaY }) => this.near(Math.exp(-clamp(deltaY, -300, 300) * 0.0015)), {
      passive: true,
    });
  }

  private follow(event: MouseEvent): void {
    const { drag } = this;
    if (drag) {
      const [dx, dy] = [event.clientX - drag.x, event.clientY - drag.y];
      // Adds up the path, not the distance from the start, so a drag that returns to where it
      // began is no click.
      this.drag = { x: event.clientX, y: event.clientY, far: drag.far + Math.abs(dx) + Math.abs(dy) };
      if (this.drag.far > 4) {
        // The view moves against the pointer so that the ground follows it: 50 pixels right at
        // scale 1 and zoom 0.25 take 200 off cx.
        this.cx -= (dx * this.scale) / this.zoom;
        this.cz -= (dy * this.scale) / this.zoom;
      }
    }
    // Comes after the view has moved, as the cursor's place is worked out from the new middle.
    this.toWorld(event);
  }

  private get scale(): number {
    // Canvas pixels per page pixel. A canvas without width would divide by zero, hence the 1.
    return this.canvas.width / (this.canvas.getBoundingClientRect().width || 1);
  }

  private toWorld({ clientX, clientY }: MouseEvent): void {
    const { left, top } = this.canvas.getBoundingClientRect();
    this.x = this.cx + ((clientX - left) * this.scale - this.canvas.width / 2) / this.zoom;
    this.z = this.cz + ((clientY - top) * this.scale - this.canvas.height / 2) / this.zoom;
  }

  near(k: number): void {
    const next = clamp(this.zoom * k, 0.09, 1.6);
    // What lies under the cursor stays there.
    this.cx = this.x - ((this.x - this.cx) * this.zoom) / next;
    this.cz = this.z - ((this.z - this.cz) * this.zoom) / next;
    // Set last, because both lines above need the old zoom. With x 100, cx 0 and zoom going from
    // 0.4 to 0.8, cx becomes 50, and the cursor stays 40 pixels from the middle.
    this.zoom = next;
  }

  step([dx, dz]: readonly [number, number]): void {
    // The same 26 pixels on the canvas at any zoom, so the world step shrinks as one draws nearer.
    const step = 26 / this.zoom;
    this.x += dx * step;
    this.z += dz * step;
    // A little less than half the view: 960 pixels at zoom 1 give 400 of 480. The view therefore
    // moves along before the cursor reaches the edge.
    const [w, h] = [this.canvas.width / this.zoom / 2.4, this.canvas.height / this.zoom / 2.4];
    this.cx = clamp(this.cx, this.x - w, this.x + w);
    this.cz = clamp(this.cz, this.z - h, this.z + h);
  }
}

/** The whole city, to be dragged, drawn near, and pointed at. */
export function map(menus: Menus): void {
  const { ui, g } = menus;
  const canvas = menus.nav(make('canvas', 'apxa-map-view'));
  canvas.tabIndex = 0;
  canvas.dataset.first = '1';
  const told = make('div', 'apxa-map-told');
  const at = new Pointing(canvas, g.veh);
  const shown = new Set<Filter>(filters.map(([id]) => id));
  let near: Marker | undefined;
  // Made once on opening; the toggles only hide and show from this list.
  const all = markersOf(menus);
  const visible = () => all.filter(({ kind }) => shown.has(kind));
  const find = () => {
    // The nearest point within 20 canvas pixels wins, which at zoom 0.2 is 100 in the world.
    near = visible()
      .filter(({ r }) => !r)
      .map((marker) => ({ marker, d: Math.hypot(marker.x - at.x, marker.z - at.z) * at.zoom }))
      .filter(({ d }) => d < 20)
      .sort((one, other) => one.d - other.d)[0]?.marker;
    // Areas are tried only when no point is near, or a wide circle would cover the points inside
    // it.
    near ??= visible().find(({ r, x, z }) => r && Math.hypot(x - at.x, z - at.z) < r);
    const road = near ? null : g.world.nearestRoad(at.x, at.z, 60);
    told.replaceChildren(
      make('b', '', near?.name ?? road?.e.name ?? 'Поставить метку'),
      make('span', '', near?.sub ?? (road ? 'Enter — проложить путь' : '')),
    );
  };
  const use = () => {
    ui.audio.play('select');
    if (near?.act) near.act();
    else {
      g.waypoint = { x: at.x, z: at.z };
      g.gpsT = 3;
      ui.hud.toast('Метка стоит', { sub: 'Путь на маленькой карте' });
    }
  };
  at.listen(find, use);
  const toggles = filters.map(([id, label]) => {
    const button = menus.button(
      label,
      () => {
        if (shown.has(id)) shown.delete(id);
        else shown.add(id);
        button.classList.toggle('apxa-on', shown.has(id));
      },
      'apxa-on',
    );
    return button;
  });
  const close = menus.button('Закрыть', () => menus.pop());
  const hints = menus.hints(['←↑↓→', 'Курсор'], ['Q E', 'Ближе, дальше'], ['Enter', 'Выбрать'], ['Tab', 'Кнопки']);
  const scr: Screen = {
    el: menus.page('', 'apxa-map', canvas, told, make('div', 'apxa-row', ...toggles, close), hints),
    onKey({ code }: Press) {
      // Keys act on the map only while the canvas has the focus; on the buttons they are left to
      // the menu.
      if (menus.top?.focus !== canvas) return false;
      const way = moves[code];
      if (way) {
        at.step(way);
        find();
      } else if (code === 'KeyE') at.near(1.3);
      else if (code === 'KeyQ') at.near(1 / 1.3);
      else if (code === 'Enter' || code === 'NumpadEnter' || code === 'Space') use();
      else if (code === 'KeyM') menus.pop();
      else return false;
      return true;
    },
    frame() {
      const [w, h] = [Math.max(1, canvas.clientWidth), Math.max(1, canvas.clientHeight)];
      // Setting the size wipes a canvas, so it is done only when the size has changed.
      if (canvas.width !== w || canvas.height !== h) Object.assign(canvas, { width: w, height: h });
      const { cx, cz, zoom, x, z } = at;
      const { veh, gps, waypoint } = g;
      const pen = canvas.getContext('2d')!;
      ui.map?.drawWhole(pen, w, h, { cx, cz, zoom, x, z, veh, markers: visible(), near, gps, waypoint });
    },
  };
  find();
  menus.push(scr);
}
