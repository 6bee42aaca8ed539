import { weighted } from '#lib/random.ts';
import { type Action, defAct, type Script } from '../rules/action.ts';
import { worth } from '../rules/choice.ts';
import { DX, DY, TER, type Tile } from '../rules/core.ts';
import type { Game } from '../rules/game.ts';
import { onArriveLot } from '../rules/guests.ts';
import { partingOf, plantSeed } from '../rules/life.ts';
import type { Sim } from '../rules/sim.ts';
import { gainSkill } from '../rules/wishes.ts';
import { sellItems } from '../rules/work.ts';
import type { Ob, World } from '../rules/world.ts';

import { COLLECT, FISH, PLANTS } from '../tables/skills.ts';
import { breaksMaybe } from './uses.ts';

const daylight = (game: Game) => (game.t / 60) % 24 >= 7 && (game.t / 60) % 24 < 21;

defAct('swing', {
  name: 'Качаться',
  icon: 'n_fun',
  soft: true,
  test: (sim) => !sim.isToddler || 'Ещё мал',
  appeal: (game, sim) => (sim.isToddler || !daylight(game) ? 0 : 0.8 + worth(sim, 'fun', (sim.isKid ? 1.4 : 0.7) * 40)),
  *run(a, sim, ob: Ob) {
    const seat = [0, 1].find((number) => a.reserve(ob, `sw${number}`));
    if (seat === undefined) return a.fail();
    if (!(yield* a.intoObj(ob, seat ? 0.5 : -0.5, 0))) return false;
    sim.sit(0.55);
    a.anim('swing');
    yield* a.loop(
      a.user ? 90 : 40,
      (dt) => sim.addNeed('fun', (sim.isKid ? 1.4 : 0.7) * dt),
      () => a.auto && sim.needs.fun >= 100,
    );
    breaksMaybe(a, sim, ob);
    yield* a.standUp();
    return true;
  },
});

defAct('collect', {
  name: (_, ob: Ob) => (String(ob.st?.c ?? '').startsWith('seed:') ? 'Подобрать семена' : 'Подобрать'),
  icon: 'm_star',
  test: (sim) => !sim.isToddler,
  appeal: (game, sim) =>
    sim.isToddler ? 0 : 3 + (sim.has('adventurous') || sim.has('lucky') ? 4 : 0) - (game.isActive(sim) ? 1 : 0),
  *run(a, sim, ob: Ob) {
    const { game } = a;
    if (!(yield* a.walkToObj(ob, 'adj'))) return false;
    a.anim('garden');
    yield* a.wait(1.2);
    if (!game.world.objects.has(ob.id)) return a.fail();
    const c = String(ob.st.c);
    game.world.removeObject(ob.id);
    game.dirtyObjs();
    const isSeed = c.startsWith('seed:');
    const kind = isSeed ? c.slice(5) : c;
    sim.inv.push(isSeed ? { k: 'seed', p: kind } : { k: 'collect', c });
    const label = isSeed
      ? `семена: ${(PLANTS[kind]?.name ?? 'редкие').toLowerCase()}`
      : (COLLECT[c]?.name ?? 'находка');
    if (game.isActive(sim)) game.fx('text', sim, label);
    sim.count('collected');
    if (!isSeed) sim.count(`found_${c}`);
    a.note({ k: 'collect', c });
    return true;
  },
});

defAct('read_epitaph', {
  name: 'Прочитать',
  icon: 'm_grave',
  appeal: () => 1.2,
  *run(a, sim, ob: Ob) {
    if (!(yield* a.walkToObj(ob))) return false;
    a.anim('look');
    yield* a.wait(1.5);
    const { name, year, words } = ob.st as { name?: string; year?: number; words?: string };
    // Whom the town has known has gone this year, and the town knows how.
    const known = a.game.dollhome.get(Number(ob.st.sim));
    const years = year ? `, ${year}–${known ? 1998 : year + 40 + (year % 37)}` : '';
    const told = known ? ` Соседи помнят: ${partingOf(known)}.` : '';
    if (a.user || a.game.isActive(sim))
      a.game.notify(`«Здесь покоится ${name ?? 'неизвестный житель'}${years}. ${words ?? 'Спи спокойно.'}»${told}`, {
        icon: 'm_grave',
        minor: a.auto,
      });
    return true;
  },
});

defAct('teleport', {
  name: 'Туда',
  icon: 'm_star',
  *run(a, sim, ob: Ob, opt) {
    const { game } = a;
    if (!(yield* a.walkToObj(ob))) return false;
    a.anim('spin');
    game.fx('sparkle', sim);
    game.sound('teleport', sim);
    yield* a.wait(1);
    const lot = game.lots[Number(opt.lot)] ?? game.lots.find(({ key }) => key === 'park');
    if (!lot) return a.fail();
    const [x, y] = lot.entrance ?? lot.curb;
    const tile = game.world.nearestWalkable(x, y, 6);
    if (!tile) return a.fail();
    game.putAt(sim, tile[0], tile[1]);
    game.fx('sparkle', sim);
    onArriveLot(game, sim);
    return true;
  },
});

// Gardening.

interface Gardening {
  name: string;
  icon: string;
  /** How much the plant asks for it. */
  wants: (ob: Ob) => number;
  minutes: number;
  anim: string;
  prop: string | null;
  finish: (a: Action, sim: Sim, ob: Ob) => void;
}
const gardening = (key: string, { name, icon, wants, minutes, anim, prop, finish }: Gardening) =>
  defAct(key, {
    name,
    icon,
    test: (sim, ob: Ob) => (wants(ob) > 0 ? !sim.isToddler : false),
    appeal: (game, sim, ob: Ob) =>
      wants(ob) > 0 && !sim.isKid && daylight(game) ? wants(ob) * (sim.has('green_thumb') ? 2 : 0.9) : 0,
    *run(a, sim, ob: Ob) {
      if (!a.reserve(ob) || !(yield* a.walkToObj(ob, 'adj'))) return a.fail();
      a.anim(anim, prop);
      const done = yield* a.loop(minutes, (dt) => {
        gainSkill(a.game, sim, 'gardening', 1.6 * dt);
        sim.addNeed('fun', (sim.has('green_thumb') ? 0.7 : 0.2) * dt);
        sim.addNeed('hygiene', -0.3 * dt);
      });
      if (done < minutes - 1 || !a.game.world.objects.has(ob.id)) return false;
      finish(a, sim, ob);
      a.game.dirtyObjs();
      return true;
    },
  });
gardening('tend_plant', {
  name: 'Полить и прополоть',
  icon: 'sk_gardening',
  wants: (ob) => (ob.st.dead ? 0 : Number(ob.st.water) < 60 || Number(ob.st.weeds) > 30 ? 5 : 0.2),
  minutes: 8,
  anim: 'water',
  prop: 'can',
  finish: (_, sim, ob) => {
    Object.assign(ob.st, {
      water: 100,
      weeds: 0,
      dry: 0,
      care: Math.max(Number(ob.st.care), sim.skillLevel('gardening')),
    });
  },
});
gardening('harvest', {
  name: 'Собрать урожай',
  icon: 'm_leaf',
  wants: (ob) => (!ob.st.dead && Number(ob.st.growth) >= 1 ? 7 : 0),
  minutes: 6,
  anim: 'garden',
  prop: 'basket',
  finish: (a, sim, ob) => {
    const key = String(ob.st.p);
    const plant = PLANTS[key] ?? PLANTS.tomato!;
    const quality = 1 + sim.skillLevel('gardening') * 0.12;
    const count = Math.max(1, Math.round(plant.yield * (0.7 + 0.6 * a.game.luck())));
    for (let at = 0; at < count; at++)
      sim.inv.push({ k: 'harvest', p: key, name: plant.name, value: Math.round(plant.value * quality) });
    if (a.game.chance(0.5)) sim.inv.push({ k: 'seed', p: key });
    sim.count('harvests');
    sim.count(`grown_${key}`);
    ob.st.growth = 0.45;
    a.note({ k: 'harvest', p: key });
    sim.addMood('green_joy', a.game.t);
    if (a.game.isActive(sim)) a.game.fx('text', sim, `${plant.name} ×${count}`);
    else sellItems(a.game, sim, ['harvest']);
  },
});
gardening('clear_plot', {
  name: 'Убрать грядку',
  icon: 'm_broom',
  wants: (ob) => (ob.st.dead ? 4 : 0),
  minutes: 5,
  anim: 'dig',
  prop: 'fork',
  finish: (a, _, ob) => void a.game.world.removeObject(ob.id),
});

defAct('plant', {
  name: 'Посадить семена',
  icon: 'sk_gardening',
  test: (sim) => sim.inv.some(({ k }) => k === 'seed') || 'Семян нет',
  appeal: (game, sim) =>
    sim.inv.some(({ k }) => k === 'seed') && daylight(game) && !sim.isKid && sim.lot === game.hh(sim)?.lot
      ? sim.has('green_thumb')
        ? 7
        : 1.5
      : 0,
  *run(a, sim, target: Sim | Tile) {
    const { game } = a;
    const { world } = game;
    const at = Array.isArray(target) ? target : null;
    const lot = game.homeLot(sim);
    if (!lot) return a.fail();
    const free = (x: number, y: number) =>
      world.lotAt(x, y) === lot.id &&
      !world.indoor(x, y) &&
      !world.floorAt(x, y) &&
      world.ter(x, y) <= TER.flowers &&
      world.canPlace('plant_garden', x, y, 0).ok;
    const place =
      at && free(at[0], at[1])
        ? at
        : world.nearestWalkable(at?.[0] ?? lot.x + 3, at?.[1] ?? lot.y + (lot.front === 'N' ? lot.h - 3 : 3), 9, free);
    if (!place) {
      game.tip(sim, 'Сажать некуда');
      return a.fail();
    }
    const around = [0, 1, 2, 3]
      .map((r): Tile => [place[0] + DX[r]!, place[1] + DY[r]!])
      .filter(([x, y]) => world.walkable(x, y));
    if (!(yield* a.walk(around))) return a.fail();
    a.face(place[0] + 0.5, place[1] + 0.5);
    a.anim('garden');
    yield* a.wait(6);
    const index = sim.inv.findIndex(({ k }) => k === 'seed');
    if (index < 0 || !free(place[0], place[1])) return a.fail();
    const [seed] = sim.inv.splice(index, 1);
    plantSeed(game, sim, place[0], place[1], String(seed!.p));
    gainSkill(game, sim, 'gardening', 18);
    return true;
  },
});

// Water.

function shoreTiles(world: World, x: number, y: number): { x: number; y: number; r: number }[] {
  const found = [];
  for (let ty = y - 2; ty <= y + 2; ty++)
    for (let tx = x - 2; tx <= x + 2; tx++) {
      if (!world.walkable(tx, ty)) continue;
      const r = [0, 1, 2, 3].find(
        (side) => world.inb(tx + DX[side]!, ty + DY[side]!) && world.isWater(tx + DX[side]!, ty + DY[side]!),
      );
      if (r !== undefined) found.push({ x: tx, y: ty, r });
    }
  return found;
}

/** The pool around a tile, up to 400 tiles. */
export function poolArea(world: World, x: number, y: number): Tile[] {
  if (world.ter(x, y) !== TER.pool) return [];
  const seen = new Set([world.idx(x, y)]);
  const open: Tile[] = [[x, y]];
  const found: Tile[] = [];
  while (open.length && found.length < 400) {
    const [cx, cy] = open.pop()!;
    found.push([cx, cy]);
    for (let r = 0; r < 4; r++) {
      const [nx, ny] = [cx + DX[r]!, cy + DY[r]!];
      if (world.ter(nx, ny) !== TER.pool || seen.has(world.idx(nx, ny))) continue;
      seen.add(world.idx(nx, ny));
      open.push([nx, ny]);
    }
  }
  return found;
}

function* swimAbout(a: Action, sim: Sim, pool: readonly Tile[], minutes: number): Script {
  const { game } = a;
  sim.swim();
  a.anim('swim');
  let goal = pool[Math.floor(game.luck() * pool.length)]!;
  yield* a.loop(
    minutes,
    (dt) => {
      const [dx, dy] = [goal[0] + 0.5 - sim.x, goal[1] + 0.5 - sim.y];
      const away = Math.hypot(dx, dy);
      if (away < 0.3) goal = pool[Math.floor(game.luck() * pool.length)]!;
      else {
        const step = Math.min(away, 1.1 * dt);
        // A straight line may lead over land where a pool has corners.
        const [nx, ny] = [sim.x + (dx / away) * step, sim.y + (dy / away) * step];
        if (game.world.isWater(Math.floor(nx), Math.floor(ny))) {
          sim.stand(nx, ny);
          sim.turn(Math.atan2(dy, dx));
        } else goal = pool[Math.floor(game.luck() * pool.length)]!;
      }
      sim.addNeed('fun', 1 * dt);
      sim.addNeed('hygiene', 0.3 * dt);
      sim.addNeed('energy', -0.2 * dt);
      gainSkill(game, sim, 'athletic', 0.8 * dt);
    },
    () => sim.needs.energy < -50 || (a.auto && sim.needs.fun >= 100),
  );
}

const ladderOf = (game: Game, sim: Sim, near: Ob): Ob | null =>
  game.nearby.thing(sim, ({ t }) => t === 'pool_ladder', 40, near);

const bathing = (key: string, name: string, isDive: boolean) =>
  defAct(key, {
    name,
    icon: 'm_wave',
    soft: true,
    test: (sim) => (sim.isToddler ? 'Ещё мал' : true),
    appeal: (game, sim) =>
      sim.isToddler || !daylight(game) || game.isRaining
        ? 0
        : 1.5 + worth(sim, 'fun', 40) + (sim.has('athletic') ? 3 : 0),
    *run(a, sim, ob: Ob) {
      const { game } = a;
      const { world } = game;
      const ladder = ladderOf(game, sim, ob);
      if (!ladder) {
        game.tip(sim, 'Без лесенки не выбраться. Мы помним, чем это кончается');
        return a.fail();
      }
      const pool = poolArea(world, ladder.x, ladder.y);
      if (!(yield* a.walkToObj(isDive ? ob : ladder, 'adj'))) return false;
      a.changeOutfit('swim', true);
      const shore: Tile = [Math.floor(sim.x), Math.floor(sim.y)];
      a.anim('dive');
      const [first] = pool.toSorted(
        (p, q) => Math.hypot(p[0] - sim.x, p[1] - sim.y) - Math.hypot(q[0] - sim.x, q[1] - sim.y),
      );
      if (!first) return a.fail();
      sim.comeFrom(shore);
      yield* a.glide(first[0] + 0.5, first[1] + 0.5, undefined, 0.8);
      game.sound('splash', sim);
      yield* swimAbout(a, sim, pool, a.user ? 120 : 45);
      const [fx, fy] = [DX[ladder.r]!, DY[ladder.r]!];
      yield* a.glide(ladder.x + 0.5, ladder.y + 0.5, undefined, 2);
      sim.getUp();
      yield* a.glide(ladder.x - fx + 0.5, ladder.y - fy + 0.5, undefined, 0.8);
      sim.comeFrom(null);
      return true;
    },
  });
bathing('swim', 'Плавать', false);
bathing('dive', 'Нырнуть с доски', true);

defAct('go_bathe', {
  name: 'Купаться в море',
  icon: 'm_wave',
  soft: true,
  test: (sim, _, game) =>
    (game.nearby.shore(sim, 14) !== null && game.lots[sim.lot]?.key === 'beach') || 'Моря не видно',
  appeal: (game, sim) =>
    game.lots[sim.lot]?.key === 'beach' && daylight(game) && !game.isRaining && !sim.isToddler
      ? 4 + worth(sim, 'fun', 40)
      : 0,
  *run(a, sim) {
    const { game } = a;
    const { world } = game;
    const shore = game.nearby.shore(sim, 14);
    if (!shore || !(yield* a.walk([shore], { noCar: true }))) return a.fail();
    const r = [0, 1, 2, 3].find((side) => world.isWater(shore[0] + DX[side]!, shore[1] + DY[side]!));
    if (r === undefined) return a.fail();
    a.changeOutfit('swim', true);
    sim.comeFrom(shore);
    const sea: Tile[] = [];
    for (let dy = -4; dy <= 4; dy++)
      for (let dx = 0; dx < 7; dx++)
        if (world.ter(shore[0] + dx, shore[1] + dy) === TER.sea) sea.push([shore[0] + dx, shore[1] + dy]);
    yield* a.glide(shore[0] + DX[r]! + 0.5, shore[1] + DY[r]! + 0.5, undefined, 1);
    yield* swimAbout(a, sim, sea.length ? sea : [[shore[0] + DX[r]!, shore[1] + DY[r]!]], a.user ? 120 : 40);
    yield* a.glide(shore[0] + 0.5, shore[1] + 0.5, undefined, 2);
    sim.getUp();
    sim.comeFrom(null);
    return true;
  },
});

defAct('fish', {
  name: 'Удить рыбу',
  icon: 'sk_fishing',
  soft: true,
  test: (sim, _, game) => (sim.isToddler ? 'Ещё мал' : game.nearby.shore(sim, 16) !== null || 'Воды рядом нет'),
  appeal: (game, sim, target) => {
    const isBoat = target !== sim;
    const place = game.lots[sim.lot]?.key ?? '';
    if (sim.isToddler || !daylight(game) || !['pier', 'beach', 'lighthouse', 'park'].includes(place)) return 0;
    return (sim.has('angler') ? 12 : 2) + worth(sim, 'fun', 25) + (isBoat ? 1 : 0);
  },
  *run(a, sim, target: Sim | Ob) {
    const { game } = a;
    const from = 'layer' in target ? game.world.nearestWalkable(target.x, target.y, 6) : null;
    if (from && !(yield* a.walk([from], { noCar: true }))) return a.fail();
    const shores = shoreTiles(
      game.world,
      ...((from ?? game.nearby.shore(sim, 16) ?? [Math.floor(sim.x), Math.floor(sim.y)]).slice(0, 2) as [
        number,
        number,
      ]),
    ).filter(({ x, y }) => !game.nearby.isTaken(x, y, 0, sim));
    const shore = shores[0];
    if (!shore || !(yield* a.walk([[shore.x, shore.y]], { noCar: true }))) return a.fail();
    a.face(shore.x + 0.5 + DX[shore.r]!, shore.y + 0.5 + DY[shore.r]!);
    a.anim('fish', 'rod');
    game.sound('cast', sim);
    let bite = 12 + 22 * game.luck();
    yield* a.loop(a.user ? 240 : 80, (dt, total) => {
      const level = sim.skillLevel('fishing');
      gainSkill(game, sim, 'fishing', 1.4 * dt);
      sim.addNeed('fun', (sim.has('angler') ? 0.7 : 0.25) * dt);
      if (total < bite) return;
      bite = total + (30 - 1.6 * level) * (0.5 + game.luck());
      const caught = weighted(
        game.luck,
        FISH.filter(({ lvl }) => lvl <= level),
        ({ weight, value }) => weight * (sim.flags.ch_fishing && value > 30 ? 2 : 1),
      );
      if (!caught) return;
      sim.count('fishCaught');
      if (caught.value > 300) sim.count('legend');
      sim.inv.push({ k: 'fish', name: caught.name, value: caught.value });
      a.note({ k: 'fish', name: caught.name, big: caught.value >= 90 });
      if (game.isActive(sim)) game.fx('text', sim, caught.name), game.sound('splash', sim);
      if (caught.value >= 30) sim.addMood('big_catch', game.t);
    });
    return true;
  },
});

/** To what is in the air: a tune, a smell, somebody else's tears. */
defAct('react', {
  name: 'Прислушаться',
  icon: 'm_ear',
  soft: true,
  on: 'self',
  *run(a, _sim, _self, opt) {
    a.face(Number(opt.x), Number(opt.y));
    a.think(String(opt.icon ?? 'm_ear'), 2);
    a.anim(String(opt.anim ?? 'look'));
    yield* a.wait(Number(opt.minutes ?? 2));
    return true;
  },
});
