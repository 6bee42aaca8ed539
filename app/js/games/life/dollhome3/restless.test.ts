/*
 * Plays a family through up to five days and, at ten different moments, goes out to the menu and
 * back in, checking that the saved state is the same before and after. Six moments are waited for
 * and four are brought about. The helpers read ui.game on each call, so they still hold if coming
 * back puts another game there.
 */
import { expect, test, vi } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { openGame } from '../../../testing/driver.ts';
import { showMenu, startFamily } from './play/menus.ts';
import { HOUR } from './rules/core.ts';
import { growUp, marry } from './rules/family.ts';
import { kill } from './rules/life.ts';
import { serialize } from './rules/saves.ts';
import type { Sim } from './rules/sim.ts';
import { AGE_INFO } from './tables/traits.ts';
import { UI } from './ui.ts';

test('a restless player leaves at ten chance moments, and “Continue” leads back to each of them', async () => {
  const { game: ui, run, press, click, end } = openGame(UI, { width: 64, height: 48 });
  // Gives the boot at most 300 steps, so a start that hangs cannot loop for ever.
  for (let tries = 0; ui.mode === 'boot' && tries < 300; tries++) run(0.1);
  startFamily(ui, 'moroz');
  // Whoever has come back looks around first.
  vi.spyOn(ui.frame, 'focus').mockImplementation(() => void (ui.game.speed = 0));
  const own = () => ui.game.members(ui.game.active!);
  const called = (first: string): Sim => [...ui.game.dollhome.values()].find((sim) => sim.first === first)!;
  // Counts just the action at the head of the queue, and that only once more than 3 has been spent
  // on it, so the exit falls in the middle of something.
  const isAt = (part: string) => own().some(({ queue }) => queue[0]?.key.includes(part) && queue[0].spent > 3);

  const reasons: Record<string, () => boolean> = {
    work: () => own().some(({ job }) => job?.inShift && (job.worked ?? 0) > 60),
    talk: () => isAt('soc_'),
    school: () => own().some(({ inside, queue }) => inside !== null && queue[0]?.key === 'go_school'),
    meal: () => isAt('serve_plate') || isAt('cook_meal'),
    sleep: () => own().filter(({ sleeping }) => sleeping).length > 2,
    evening: () => ui.game.t % (24 * HOUR) > 21 * HOUR,
  };
  /** What comes only once in a life is brought about. */
  const deeds: [name: string, () => void][] = [
    ['birthday', () => growUp(ui.game, called('Соня'))],
    ['funeral', () => kill(ui.game, called('Лидия'), 'old')],
    ['grief', () => {}],
    ['wedding', () => marry(ui.game, called('Аркадий'), called('Маргарита'))],
  ];

  /** All that the family has and is. */
  const state = () => {
    // The JSON round trip cuts the snapshot loose from live objects, so later play cannot alter
    // what is compared.
    const { game, households, sims, rels, objects, services } = JSON.parse(JSON.stringify(serialize(ui.game)));
    const people = sims.map((sim: Record<string, unknown>) =>
      ['id', 'age', 'hh', 'dead', 'needs', 'moods', 'skills', 'job', 'school', 'inv', 'wishes', 'stats'].map(
        (key) => sim[key],
      ),
    );
    return { time: game.t, money: households, people, rels, things: objects.now.length, services };
  };
  const leave = async () => {
    run(0.02);
    ui.game.speed = 0;
    const before = state();
    showMenu(ui);
    // Retried until the mode is live; Enter is pressed again as long as the menu is up.
    await vi.waitFor(() => {
      run(0.02);
      if (ui.mode === 'menu') press('Enter');
      expect(ui.mode).toBe('live');
    });
    expect(state()).toEqual(before);
    // What was asked when he left is asked again.
    const lack = own().filter(({ age, traits }) => traits.length < AGE_INFO[age].traits);
    expect(ui.dialogs.asks).toBe(lack.length > 0);
    if (ui.dialogs.asks) click('Так и есть');
    expect(ui.dialogs.asks).toBe(false);
  };

  const random = mulberry32(3);
  const left: string[] = [];
  for (let hours = 0; hours < 5 * 24 && left.length < 10; hours += 0.25) {
    // Thirty steps of half a minute make the quarter of an hour that the outer loop counts.
    for (let minute = 0; minute < 15; minute += 0.5) ui.game.step(0.5);
    const reason = Object.keys(reasons).find((name) => reasons[name]!());
    // Quarters are exact in binary, so the remainder does reach 0: the deeds fall at hours 8, 16,
    // 24 and 32.
    const deed = hours > 0 && hours % 8 === 0 ? deeds.shift() : undefined;
    deed?.[1]();
    // A deed always leads to an exit, a reason in about three cases out of ten. The fixed seed
    // makes the draws repeatable.
    if (!deed && (!reason || random() > 0.3)) continue;
    // A reason is used up once taken; one that coincides with a deed stays for later.
    if (!deed) delete reasons[reason!];
    left.push(deed?.[0] ?? reason!);
    await leave();
  }
  expect([left.length, Object.keys(reasons), deeds]).toEqual([10, [], []]);
  expect([ui.game.troubles, called('Лидия').dead]).toEqual([[], true]);
  end();
});
