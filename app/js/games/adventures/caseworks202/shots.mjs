/*
 * Stages moments of this case as data: each entry holds a script made from a walkthrough step, a
 * room and extra source text. The step names are those of solution.ts, so renaming a step there
 * means renaming it here.
 */
import { momentsOf } from '../kit/moments.mjs';

export { size } from '../kit/moments.mjs';

const { before: script } = momentsOf('caseworks202');
const before = (step, room, more) => ({ do: script(step, `at ${room}`, more) });
/**
 * Returns source text to be run later. Plimb stands 34 to the left and 5 lower: hero at 150, 178
 * puts him at 116, 183.
 */
const stand = (room, x, y, dir) =>
  `g.place('drovik', '${room}', ${x}, ${y}, '${dir}'); g.place('plimb', '${room}', ${x - 34}, ${y + 5}, '${dir}'); g.centerCam(true);`;

export const shots = [
  before('eyes', 'beach', `${stand('beach', 150, 178, 'e')} g.say('billy', '…и именно поэтому я против.');`),
  before(
    'eyes',
    'beach',
    `const { stare } = await import('/js/games/adventures/caseworks202/rooms/island.ts');
    g.run(stare(g));
    for (let step = 0; step < 90 && g.mode !== 'stare'; step++) { g.skipLine(); ui.step(0.05); }
    for (let step = 0; step < 70; step++) ui.step(0.05);`,
  ),
  before(
    'the receipt',
    'triangle',
    `${stand('triangle', 110, 176, 'e')} g.say('drovik', 'Почтовый ящик. «Вчера». Кажется, я знаю, кто нам пишет.');`,
  ),
  before('home', 'volcano', `${stand('volcano', 214, 176, 'w')} g.say('volcano', '…РЫБА?', { x: 160, y: 60 });`),
];
