/*
 * Runs the place the hero is in for one step: first its own rule, then its triggers, then its
 * fights and next boss, and last its doors. Flags in game.flags carry what has already happened
 * and gate each of these. A trigger that opens a scene or changes the area ends the step early.
 */
import { startBoss } from './bosses.ts';
import { away } from './combat.ts';
import type { Game } from './game.ts';
import { startScene } from './story.ts';
import { TICK } from './tables.ts';
import { isInside } from './world.ts';

/** What a place does by itself: its fights, its boss, its scenes, its doors and its own rule. */
export function updatePlaces(game: Game): void {
  const { def, player, flags } = game;
  def.each?.(game);
  for (const trigger of def.triggers) {
    if ((flags.has(trigger.flag) && !trigger.isRepeated) || !isInside(player, trigger.zone)) continue;
    if (trigger.need && !flags.has(trigger.need)) continue;
    flags.add(trigger.flag);
    trigger.act(game);
    // def was read at the start of the step, so after a change of area the remaining triggers,
    // fights and doors would belong to the place just left.
    if (game.cut || game.def !== def) return;
  }
  if (!game.fight && !game.boss) {
    for (const fight of def.fights) {
      if (fight.isCalled || (fight.need && !flags.has(fight.need))) continue;
      if (isInside(player, fight.zone, 0.9)) game.startFight(fight.id);
    }
    meetBoss(game);
  }
  if (game.state === 'play' && !game.cut) useDoors(game);
}

function meetBoss(game: Game): void {
  const { def, flags, player } = game;
  const next = def.bosses.find(({ type, need }) => !flags.has(`bossDead_${type}`) && (!need || flags.has(need)));
  // The fight is asked about again because the loop in updatePlaces may have begun one in this
  // same step.
  if (!next || game.fight || !isInside(player, next.zone ?? def.bounds, 1)) return;
  const enter = () => void startBoss(game, next.type, next);
  // A scene already seen is not played again: on a second try the boss starts at once.
  if (!next.cut || flags.has(`seen_${next.cut}`)) {
    enter();
    return;
  }
  flags.add(`seen_${next.cut}`);
  startScene(game, next.cut, enter);
}

const shutUntil = 'Дверь не поёт. Сначала доиграйте сцену.';

function useDoors(game: Game): void {
  const { player, def, flags } = game;
  player.doorCool = Math.max(0, player.doorCool - TICK);
  if (player.doorCool > 0 || game.sealed || game.fight) return;
  // A door 3 wide answers within 1.26 of its middle, and only within 2 of its height.
  const door = def.doors.find((one) => away(one, player) < one.w * 0.42 && Math.abs(one.y - player.y) < 2);
  if (!door) return;
  player.doorCool = 0.8;
  if (door.need && !flags.has(door.need)) {
    game.hintMsg(door.shut ?? shutUntil);
    // The longer wait keeps the hint from returning at each step while the hero stands there.
    player.doorCool = 3;
    return;
  }
  if (door.to === 'end') {
    game.clearMission();
    return;
  }
  // 'hall:left' leads to spawn 'left' of 'hall'; plain 'hall' leads to 'start'.
  const [area, spawn = 'start'] = door.to.split(':');
  game.sfx('door', door.x, door.y, door.z);
  game.enterArea(area!, spawn);
}
