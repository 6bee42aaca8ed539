/*
 * Plays a whole household through the real interface and checks that leaving and continuing loses
 * nothing. The world is stepped five minutes at a time until one of the awaited situations holds;
 * now and then the player leaves there, reopens the saved life from the menu, and the state before
 * and after is compared. Each situation is used once, and the test ends when none is left or
 * fourteen days have passed.
 */
import { expect, test, vi } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { openGame } from '../../../testing/driver.ts';
import { COUPLE, ENGAGED, MET, make, ROMANCE } from './rules/rel.ts';
import { file } from './rules/save.ts';
import { join, planParty } from './rules/social.ts';
import type { Sim } from './rules/types.ts';
import { UI } from './ui.ts';

const isBusy = ({ act }: Sim): boolean => act !== null && act.phase === 'run';

test('a restless player leaves at ten chance moments, and “Continue” leads back to each of them', async () => {
  const { game: ui, click, run, end } = openGame(UI, { width: 64, height: 48 });
  const inPlay = () =>
    vi.waitFor(() => {
      // Frames pass only when run is called, so each try has to push the game on before looking.
      run(0.05);
      expect([ui.mode, ui.loader.isBusy]).toEqual(['play', false]);
    });
  await vi.waitFor(() => {
    run(0.05);
    click('Новая жизнь');
  });
  await inPlay();

  // A fixed seed repeats the same choices on each run of the test.
  const random = mulberry32(98);
  const people = () => ui.game.world.family;
  const reasons: Record<string, () => boolean> = {
    work: () => people().some(({ inside, job }) => inside?.kind === 'work' && job !== null),
    talk: () => people().some((sim) => isBusy(sim) && sim.act!.with >= 0),
    question: () => ui.questions.ask !== null,
    drive: () => people().some(({ car }) => car !== null),
    sleep: () => people().filter((sim) => isBusy(sim) && sim.act!.ad === 'bed_sleep').length > 2,
    meal: () => people().some((sim) => isBusy(sim) && sim.act!.ad === 'eat_meal'),
    wedding: () => ui.game.world.party?.on === 1,
    evening: () => ui.game.world.clock > 19 * 60,
    school: () => people().some(({ inside, age }) => inside && age === 'child'),
    payday: () => ui.game.world.events.some(({ text }) => text?.includes('зарплата')),
  };
  /** All that somebody has, and what he is doing and was asked. */
  const state = () => {
    // Going through JSON detaches the copy from the live world, which plays on afterwards. The
    // people and levelsLeft are taken out of the exact comparison; of the family chosen fields are
    // put back below.
    const { dollhome, levelsLeft: _, ...town } = JSON.parse(JSON.stringify(file(ui.game, {}).state));
    const own = people().map(({ act, inside, queue, car, id }) => {
      const { needs, moods, skill, bag, wish, job, traits, social } = dollhome[id];
      return [act?.ad, inside?.id, queue.length, car !== null, needs, moods, skill, bag, wish, job, traits, social];
    });
    return { ...town, own, asked: ui.questions.ask?.text, chosen: ui.selected?.id };
  };

  const [groom, bride] = ui.game.world.dollhome.filter(({ free, age }) => free && age === 'adult') as [Sim, Sim];
  for (const one of [groom, bride]) join(ui.game.world, one, true);
  // The couple is made engaged by hand before the party is planned, so that a wedding can come up
  // within the days played.
  Object.assign(make(ui.game.world, groom, bride), { v: 90, f: MET | ROMANCE | COUPLE | ENGAGED });
  planParty(ui.game.world, groom, 'wedding', [groom.id, bride.id]);

  const left: string[] = [];
  for (let minutes = 0; minutes < 14 * 1440 && Object.keys(reasons).length > 0; minutes += 5) {
    ui.game.step(5);
    const reason = Object.keys(reasons).find((name) => reasons[name]!());
    const isAsked = ui.game.world.events.some(({ type }) => ['join', 'opp', 'nanny'].includes(type));
    if (isAsked) run(0.02);
    // A situation that holds is used in about one step of ten, so the moment of leaving falls
    // anywhere within it. Otherwise an open question is answered half of the time, by chance.
    if (!reason || random() > 0.1) {
      if (ui.questions.ask && random() > 0.5) ui.questions.answer(random() > 0.5);
      continue;
    }
    delete reasons[reason];
    left.push(reason);
    run(0.02);
    // Taken after a frame has run, so the interface has caught up with the last step.
    const before = state();
    ui.leave();
    run(0.02);
    await vi.waitFor(() => {
      run(0.02);
      click(`Продолжить: ${ui.records.name}`);
    });
    await inPlay();
    expect(state()).toEqual(before);
    ui.setSpeed(1);
  }
  expect([Object.keys(reasons), left.length]).toEqual([[], 10]);
  end();
});
