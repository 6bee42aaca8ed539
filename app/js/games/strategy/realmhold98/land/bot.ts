/*
 * Plays the game through its screen: it reads the state to decide, but acts by clicks, keys and
 * passing time. `playDay` settles whatever is open, sends the hero to near finds or to the edge of
 * the known land, sees to a town and ends the day. `goTo` makes each walk, and `settle` follows
 * it, so that fights, questions and scenes are over before the next decision. A game that no
 * longer moves ends in an exception that tells where it stood.
 */
import { BattleView } from '../front/battle-view.ts';
import type { UI } from '../front/ui.ts';
import * as MapData from '../rules/map-data.ts';
import { isFoe } from '../rules/realm.ts';
import type { MapObject } from '../rules/types.ts';
import { OBJ } from '../tables/objects.ts';
import { TownView } from '../towns/town-view.ts';
import { T } from './ground.ts';
import { MapView } from './map-view.ts';
import { PassView } from './pass-view.ts';

/** How somebody plays who only sees the screen: clicks on cells, on buttons, and Enter for questions. */
export interface Hand {
  ui: UI;
  click(x: number, y: number): void;
  key(code: string): void;
  run(seconds: number): void;
}

const wanted = ['resource', 'chest', 'campfire', 'artifact', 'loot', 'mine', 'growth', 'weekly', 'blessing', 'shrine'];

/** Lets everything that asks for attention come to its end. */
export function settle({ ui, key, run }: Hand, patience = 400): void {
  // Each try lets 0.1 seconds pass, and a battle 0.5 more: 400 tries are 40 seconds outside
  // battles and 240 within them.
  for (let tries = 0; tries < patience; tries++) {
    const { view } = ui;
    if (view instanceof BattleView) {
      // Enter confirms the deployment and the outcome. In between, KeyQ is sent just until
      // `quicked` is set; after that the loop merely lets time run.
      if (view.deploying || view.outcome) key('Enter');
      else if (!view.quicked) key('KeyQ');
      run(0.5);
    } else if (view instanceof PassView) key('Enter');
    else if (!(view instanceof MapView)) {
      // A screen where nothing is played, such as a menu, counts as settled too, so the caller has
      // to check which view it got.
      if (!view.isPlay) return;
      key('Escape');
    } else if (view.questions.modal || view.state.scene) {
      // A scene that offers choices gets the first one; any other scene or question gets Enter.
      if (view.state.scene?.choice?.length) key('Digit1');
      else key('Enter');
    } else if (view.isFree) return;
    run(0.1);
  }
  // Reached when patience has run out; the state goes into the message because the loop itself
  // keeps no trace.
  const map = ui.game as MapView;
  const { state, moving, ai, pid } = map;
  const where = {
    view: ui.view.constructor.name,
    day: state.day,
    turn: state.turn,
    pid,
    pending: state.pending?.kind,
    over: state.over,
  };
  throw new Error(`nothing goes on: ${JSON.stringify({ ...where, isMoving: moving !== null, hasAi: ai !== null })}`);
}

/** Clicks twice on a cell: to see the way, and to go. */
export function goTo(hand: Hand, map: MapView, c: number, r: number): boolean {
  map.lookAt(c, r);
  hand.run(0.05);
  // Worked out anew for each click, since the camera may have moved in between. The half cell aims
  // at the middle of the cell.
  const at = () =>
    [map.eye.view.x + (c + 0.5) * T - map.eye.camera.x, map.eye.view.y + (r + 0.5) * T - map.eye.camera.y] as const;
  hand.click(...at());
  if (!map.canGo) return false;
  // A way whose warning speaks of defeat is dropped with Escape, and counts as refused.
  if (map.warning.includes('поражение')) {
    hand.key('Escape');
    return false;
  }
  hand.click(...at());
  settle(hand);
  // True means that the hero was sent, not that the cell was reached: a fight or a lack of steps
  // may have ended the walk.
  return true;
}

/** The nearest place from which one would see something new. */
function frontier(map: MapView): { c: number; r: number } | null {
  const { state, pid, hero } = map;
  if (!hero) return null;
  const seen = state.players[pid]!.seen[hero.l]!;
  let best: { c: number; r: number; away: number } | null = null;
  // The margin of two keeps the looks two cells to each side within the map: on a width of 36, `c`
  // runs from 2 to 33, and `c + 2` ends at 35.
  for (let r = 2; r < state.map.h - 2; r++)
    for (let c = 2; c < state.map.w - 2; c++) {
      const away = Math.hypot(c - hero.c, r - hero.r);
      // Equal distances keep the cell found first. Cells nearer than 2 are left out, so the hero
      // does not choose the place where he stands.
      if (!seen[MapData.idx(state.map, c, r)] || (best && away >= best.away) || away < 2) continue;
      const isEdge = [-2, 2].some(
        (d) => !seen[MapData.idx(state.map, c + d, r)] || !seen[MapData.idx(state.map, c, r + d)],
      );
      // The way is asked for last, and so just for edge cells that would beat the best one.
      if (isEdge && MapData.groundCost(state.map, hero.l, c, r) > 0 && map.aim(c, r)) best = { c, r, away };
    }
  return best;
}

/** One day: every hero takes what is near, towns build and hire, and the day ends. */
export function playDay(hand: Hand, deeds = 4): void {
  const { ui, key, run } = hand;
  settle(hand);
  const map = ui.view;
  if (!(map instanceof MapView)) return;
  const { state, pid } = map;
  // Holds what was aimed at today, whether or not the walk succeeded, so no object is chosen
  // twice.
  const tried = new Set<MapObject>();
  for (let deed = 0; deed < deeds && map.hero && map.hero.steps > 2 && ui.view === map && !state.over; deed++) {
    const { hero } = map;
    const near = state.map.objs
      .filter((object) => {
        const kind = OBJ[object.t]?.kind ?? '';
        const door = MapData.entry(object);
        if (object.gone || tried.has(object) || object.l !== hero.l || !door || !wanted.includes(kind)) return false;
        if (door.c === hero.c && door.r === hero.r) return false;
        if (
          object.served?.includes(hero.id) ||
          (kind === 'mine' && !isFoe(state, pid, object.owner) && object.owner >= 0)
        )
          return false;
        // The door has to be marked with exactly 1, whereas `frontier` accepts any value that is
        // not zero.
        return state.players[pid]!.seen[hero.l]![MapData.idx(state.map, door.c, door.r)] === 1;
      })
      .sort((a, b) => Math.hypot(a.c - hero.c, a.r - hero.r) - Math.hypot(b.c - hero.c, b.r - hero.r))[0];
    if (near) {
      tried.add(near);
      const door = MapData.entry(near)!;
      // A refused walk costs no deed. The loop still ends, because the object is in `tried` by
      // now.
      if (!goTo(hand, map, door.c, door.r)) deed--;
    } else {
      const edge = frontier(map);
      if (!edge || !goTo(hand, map, edge.c, edge.r)) break;
    }
  }
  settle(hand);
  // After settling, the map must be in front again, or the keys below would go to another screen.
  if (ui.view !== map) throw new Error(`${ui.view.constructor.name} stands in the way`);
  key('KeyT');
  if (ui.view instanceof TownView) {
    run(0.1);
    key('KeyP');
    const { regions } = ui.view;
    run(0.1);
    // A list of its own: the regions are replaced with each drawing, while the loop goes on with
    // these places.
    const plans = regions.list.filter(({ id }) => id.startsWith('plan-'));
    for (const plan of plans) {
      hand.click(plan.x + plan.w / 2, plan.y + plan.h / 2);
      // A plan without a live button cannot be built now; the plans are then opened again for the
      // next one. One building ends the search.
      const button = regions.list.find(({ id, off }) => !off && (id === 'build' || id === 'branch-a'));
      if (button) {
        hand.click(button.x + 5, button.y + 5);
        break;
      }
      key('Escape');
      key('KeyP');
      run(0.05);
    }
    key('Escape');
    key('KeyR');
    key('Enter');
    // Several layers may lie open over the town, so Escape is repeated, at most four times, until
    // another view is in front.
    for (let tries = 0; tries < 4 && ui.view instanceof TownView; tries++) key('Escape');
  }
  key('KeyE');
  run(0.1);
  settle(hand);
}
