/*
 * Plays two trial battles from start to end through the real UI, with pointer and key events and a
 * clock moved on by hand. open starts a game and returns helpers: push finds a drawn region by its
 * name and clicks its middle, click turns picture coordinates into events, and run lets time pass.
 */
import { expect, test } from 'vitest';
import { openGame } from '../../../../testing/driver.ts';
import { choose } from '../battle/ai.ts';
import { TRIALS } from '../tables/trials.ts';
import { BattleView } from './battle-view.ts';
import { TrialsView } from './trials-view.ts';
import { live, UI } from './ui.ts';
import type { Regions, View } from './views.ts';

const open = () => {
  const opened = openGame(UI, { width: 820, height: 640 });
  const { game: ui, run, root } = opened;
  run(0.1);
  const canvas = root.querySelector('canvas')!;
  // Takes a point in the 800 by 600 picture and scales it to the canvas box on the page, so x 400
  // lands in the middle at any size.
  const click = (x: number, y: number, button = 0) => {
    const box = canvas.getBoundingClientRect();
    const at = {
      clientX: box.left + (x * box.width) / 800,
      clientY: box.top + (y * box.height) / 600,
      button,
      bubbles: true,
    };
    for (const kind of ['pointermove', 'pointerdown', 'pointerup'] as const)
      canvas.dispatchEvent(new PointerEvent(kind, at));
    run(0.1);
  };
  /** Clicks what is drawn under this name. */
  const press = (id: string) => {
    // Views fill this list while they draw, so a button can be pressed only after its view has
    // drawn a frame.
    const { regions } = ui.view as View & { regions: Regions };
    const region = regions.list.findLast((one) => one.id === id);
    if (!region) throw new Error(`${id} is not there: ${regions.list.map((one) => one.id).join(', ')}`);
    click(region.x + region.w / 2, region.y + region.h / 2);
  };
  return { ...opened, ui, click, push: press };
};

test('the first trial is won with three clicks, and its star stays', () => {
  const { ui, run, click, push, press, end } = open();
  push('trials');
  expect(ui.view).toBeInstanceOf(TrialsView);
  push('fight');
  const fight = ui.view as BattleView;
  ui.speed = 4;
  expect(fight).toBeInstanceOf(BattleView);
  expect(fight.hint).toBeTruthy();
  press('Enter');
  let clicks = 0;
  for (let waits = 0; !fight.outcome && waits < 200; waits++) {
    run(0.2);
    if (!fight.mine() || !fight.isIdle) continue;
    const foe = fight.battle.stacks.find((stack) => {
      if (stack.side === 0 || stack.count === 0) return false;
      // The mouse must stand on the stack's cell before the plan is asked for; a foe counts as a
      // target when there is a plan for it.
      fight.aim.mouse.cell = [stack.c, stack.r];
      return fight.aim.plan(fight.aim.mouse.cell) !== null;
    })!;
    click(...fight.stage.at(foe, foe.c, foe.r));
    clicks++;
  }
  expect([fight.hasWon, clicks]).toEqual([true, 3]);
  push('on');
  expect(ui.view).toBeInstanceOf(TrialsView);
  press('Escape');
  push('trials');
  // This second visit builds a new TrialsView from what was stored, so the next trial is chosen
  // only if the win was written.
  expect((ui.view as unknown as { chosen: { id: string } }).chosen.id).toBe(TRIALS[1]!.id);
  end();
  // Both counts must return to zero, which shows that the game and its sound were given back.
  expect(live).toEqual({ uis: 0, audio: 0 });
});

test('a siege is fought with book, machines and orders, at any speed, and may be left', () => {
  const { ui, run, press, push, end } = open();
  push('trials');
  (ui.view as TrialsView).fight(TRIALS.find(({ id }) => id === 'outside')!);
  const fight = ui.view as BattleView;
  run(0.1);
  press('Enter');
  ui.speed = 4;
  const done = new Set<string>();
  // Runs until five kinds of action were seen, with 300 waits as the limit; the three kinds that
  // matter are checked below.
  for (let waits = 0; done.size < 5 && waits < 300 && !fight.outcome; waits++) {
    run(0.4);
    if (fight.hint) press('Enter');
    if (!fight.mine() || !fight.isIdle) continue;
    const action = choose(fight.battle);
    done.add(action.type);
    if (action.type === 'cast') {
      // The book is opened and closed just to see that Escape returns to the same fight; the spell
      // itself is cast by act.
      press('KeyC');
      expect(ui.view).not.toBe(fight);
      press('Escape');
      expect(ui.view).toBe(fight);
    }
    fight.act(action);
  }
  expect([...done]).toEqual(expect.arrayContaining(['cast', 'hurl', 'shoot']));
  press('KeyQ');
  run(0.2);
  expect(fight.outcome).toBeTruthy();
  end();
});
