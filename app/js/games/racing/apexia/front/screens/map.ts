import { make } from '#lib/make.ts';
import { clamp, fmtCR } from '../../core/math.ts';
import { isOpen, openEvents } from '../../festival/contest.ts';
import { TYPES } from '../../festival/events.ts';
import { hasPerk } from '../../festival/perks.ts';
import { fastTravel, fastTravelCost, rumors } from '../../festival/progress.ts';
import { STUNT_NAMES, STUNTS } from '../../festival/stunts.ts';
import type { Menus, Press, Screen } from '../menus.ts';
import { eventCard } from './festival.ts';

const filters = [
  ['ev', 'Гонки'],
  ['st', 'Испытания'],
  ['bd', 'Щиты'],
  ['op', 'Площадки'],
  ['bf', 'Слухи'],
] as const;
type Filter = (typeof filters)[number][0];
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
      const [x, z] = world.jumps.get(stunt.id) ?? stunt.at ?? stunt.a!;
      const { name, col, unit } = STUNT_NAMES[stunt.kind];
      const best = profile.stunts[stunt.id];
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
      const has = profile.outposts.includes(out.id);
      const cost = fastTravelCost(g, out.id);
      return {
        kind: 'op',
        x: out.x,
        z: out.z,
        name: out.name,
        sub: has ? (cost ? `Переехать за ${fmtCR(cost)}` : 'Переехать даром') : 'Сюда ещё не доезжали',
        col: has ? '#ffffff' : '#7a848a',
        ...(has && {
          act: () =>
            menus.confirm(out.name, cost ? `Билет стоит ${fmtCR(cost)}.` : 'Билет ничего не стоит.', () => {
              if (!fastTravel(g, out.id)) return;
              menus.ui.follower.camPos = null;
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

/** The whole city, to be dragged, drawn near, and pointed at. */
export function map(menus: Menus): void {
  const { ui, g } = menus;
  const canvas = menus.nav(make('canvas', 'apxa-map-view'));
  canvas.tabIndex = 0;
  canvas.dataset.first = '1';
  const told = make('div', 'apxa-map-told');
  const state = { cx: g.veh.x, cz: g.veh.z, zoom: 0.22, x: g.veh.x, z: g.veh.z };
  const shown = new Set<Filter>(filters.map(([id]) => id));
  const held = new Set<string>();
  let drag: { x: number; y: number; far: number } | null = null;
  let near: Marker | undefined;
  const all = markersOf(menus);
  const visible = () => all.filter(({ kind }) => shown.has(kind));
  const find = () => {
    near = visible()
      .filter(({ r }) => !r)
      .map((marker) => ({ marker, d: Math.hypot(marker.x - state.x, marker.z - state.z) * state.zoom }))
      .filter(({ d }) => d < 20)
      .sort((one, other) => one.d - other.d)[0]?.marker;
    near ??= visible().find(({ r, x, z }) => r && Math.hypot(x - state.x, z - state.z) < r);
    const road = near ? null : g.world.nearestRoad(state.x, state.z, 60);
    told.replaceChildren(
      make('b', '', near?.name ?? road?.e.name ?? 'Поставить метку'),
      make('span', '', near?.sub ?? (road ? 'Enter — проложить путь' : '')),
    );
  };
  const use = () => {
    ui.audio.play('select');
    if (near?.act) near.act();
    else {
      g.waypoint = { x: state.x, z: state.z };
      g.gpsT = 3;
      ui.hud.toast('Метка стоит', { sub: 'Путь на маленькой карте' });
    }
  };
  const toWorld = (event: MouseEvent) => {
    const box = canvas.getBoundingClientRect();
    const k = canvas.width / (box.width || 1);
    state.x = state.cx + ((event.clientX - box.left) * k - canvas.width / 2) / state.zoom;
    state.z = state.cz + ((event.clientY - box.top) * k - canvas.height / 2) / state.zoom;
    return k;
  };
  canvas.addEventListener('pointerdown', (event) => {
    if (event.button) return;
    drag = { x: event.clientX, y: event.clientY, far: 0 };
    canvas.setPointerCapture(event.pointerId);
  });
  canvas.addEventListener('pointermove', (event) => {
    if (drag) {
      const [dx, dy] = [event.clientX - drag.x, event.clientY - drag.y];
      drag = { x: event.clientX, y: event.clientY, far: drag.far + Math.abs(dx) + Math.abs(dy) };
      const k = canvas.width / (canvas.getBoundingClientRect().width || 1);
      if (drag.far > 4) {
        state.cx -= (dx * k) / state.zoom;
        state.cz -= (dy * k) / state.zoom;
      }
    }
    toWorld(event);
    find();
  });
  canvas.addEventListener('pointerup', (event) => {
    const isClick = drag && drag.far <= 4;
    drag = null;
    toWorld(event);
    find();
    if (isClick) use();
  });
  canvas.addEventListener('wheel', ({ deltaY }) => zoom(Math.exp(-clamp(deltaY, -300, 300) * 0.0015)), {
    passive: true,
  });
  const zoom = (k: number) => {
    const next = clamp(state.zoom * k, 0.09, 1.6);
    // What lies under the cursor stays there.
    state.cx = state.x - ((state.x - state.cx) * state.zoom) / next;
    state.cz = state.z - ((state.z - state.cz) * state.zoom) / next;
    state.zoom = next;
  };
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
  const moves: Readonly<Record<string, readonly [number, number]>> = {
    ArrowLeft: [-1, 0],
    ArrowRight: [1, 0],
    ArrowUp: [0, -1],
    ArrowDown: [0, 1],
  };
  const scr: Screen = {
    el: menus.page(
      '',
      'apxa-map',
      canvas,
      told,
      make(
        'div',
        'apxa-row',
        ...toggles,
        menus.button('Закрыть', () => menus.pop()),
      ),
      menus.hints(['←↑↓→', 'Курсор'], ['Q E', 'Ближе, дальше'], ['Enter', 'Выбрать'], ['Tab', 'Кнопки']),
    ),
    onKey({ code }: Press) {
      if (menus.top?.focus !== canvas) return false;
      const way = moves[code];
      if (way) {
        const step = 26 / state.zoom;
        state.x += way[0] * step;
        state.z += way[1] * step;
        const [w, h] = [canvas.width / state.zoom / 2.4, canvas.height / state.zoom / 2.4];
        state.cx = clamp(state.cx, state.x - w, state.x + w);
        state.cz = clamp(state.cz, state.z - h, state.z + h);
        find();
        held.add(code);
      } else if (code === 'KeyE') zoom(1.3);
      else if (code === 'KeyQ') zoom(1 / 1.3);
      else if (code === 'Enter' || code === 'NumpadEnter' || code === 'Space') use();
      else if (code === 'KeyM') menus.pop();
      else return false;
      return true;
    },
    frame() {
      const [w, h] = [Math.max(1, canvas.clientWidth), Math.max(1, canvas.clientHeight)];
      if (canvas.width !== w || canvas.height !== h) Object.assign(canvas, { width: w, height: h });
      ui.map?.drawWhole(canvas.getContext('2d')!, w, h, {
        ...state,
        veh: g.veh,
        markers: visible(),
        near,
        gps: g.gps,
        waypoint: g.waypoint,
      });
    },
  };
  find();
  menus.push(scr);
}
