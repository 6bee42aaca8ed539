/*
 * Prepares four moments of the game to be shown, each by playing up to a step named as in
 * solution.ts, going to a room and running a snippet that poses the actors or plays on.
 */
import { momentsOf } from '../kit/moments.mjs';

export { size } from '../kit/moments.mjs';

const { before: script } = momentsOf('caseworks201');
const before = (step, room, more) => ({ do: script(step, `at ${room}`, more) });

/**
 * In `war` the second loop drives for at most 80 * 0.05 = 4 seconds, and stops sooner if the foe
 * taunts.
 */
export const shots = [
  before('the key', 'office', "g.say('robotv', 'НЕ ТРОГАЙТЕ КЛЮЧ. КЛЮЧ ЭТО ЛИЧНОЕ.', { x: 236, y: 32 });"),
  before(
    'war',
    'street',
    `const { box } = await import('/js/games/adventures/caseworks201/rooms/street.ts');
    g.run(box(g));
    for (let step = 0; step < 60; step++) ui.step(0.05);
    for (let step = 0; step < 80 && g.drive?.foe?.state !== 'taunt'; step++) { g.drive?.autoplay(); ui.step(0.05); }`,
  ),
  before(
    'a mother',
    'pole',
    "g.place('drovik', 'pole', 226, 178, 'w'); g.place('plimb', 'pole', 256, 184, 'w'); g.centerCam(true); g.say('gpres', 'Это Рождество через неделю. Испортили его на этой.');",
  ),
  before(
    'a repair',
    'workshop',
    "g.place('drovik', 'workshop', 258, 178, 'e'); g.place('plimb', 'workshop', 226, 184, 'e'); g.centerCam(true); g.say('santa', 'ОТДЕЛ ВОЗВРАТА. НАЧНЁМ С ДЕТСТВА.');",
  ),
];
