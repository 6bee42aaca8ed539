import { pick } from '#lib/random.ts';
import type { TextPair } from '#shell/texts.ts';
import { isFirstTime, mayRemark, remark } from '../hooks.ts';
import { appPinnet } from '../pinnet.ts';
import { getAppReactions } from '../talk/programs.ts';

const nearness = 70;
const looksEvery = 500;
let nextLook = 0;
let hasMetSheep = false;

/** A sheep has come up to it. Called with every frame, so it looks up only now and then, and after one meeting never. */
export function lookForSheep(now = performance.now()): void {
  if (hasMetSheep || now < nextLook) return;
  nextLook = now + looksEvery;
  const flock = window.appFleecy?.sheepList;
  if (!flock?.length || !mayRemark()) return;
  const { left, right, top, bottom } = appPinnet.charEl.getBoundingClientRect();
  const isNear = flock.some(
    ({ x, y }) => x > left - nearness && x < right + nearness && y > top - nearness && y < bottom + nearness,
  );
  if (isNear) hasMetSheep = meetSheep();
}

function meetSheep(): boolean {
  const { fleecy } = getAppReactions();
  return fleecy !== undefined && appPinnet.speak(fleecy.text, fleecy.actions, fleecy.mood, 9000);
}

const catLines: readonly TextPair[] = [
  [
    'Мне принесли кота! Тёплый. Тяжёлый. Листок весь в шерсти, но это теперь мой любимый листок.',
    'You brought me the cat! It is warm. And heavy. My note is full of hair, and I have never liked it more.',
  ],
  [
    'Кот снова у меня. Говорит, вы слишком часто двигаете мышью и никогда её не отдаёте.',
    'The cat is back. It says you keep moving that mouse about and never hand it over.',
  ],
  [
    'Сидим. Он мурлычет, я держу бумаги. Самая дружная смена в этом офисе.',
    'Here we sit. It purrs, I hold the papers. The best shift this office ever had.',
  ],
];
let visits = 0;

export function welcomeCat(): void {
  const line = catLines[visits % catLines.length] as TextPair;
  if (!remark(line, '🐱', 8000)) return;
  if (visits === 0) window.pinnetTalk?.adjustAffinity(1);
  visits++;
  blushFor(5000);
}

const purrLines: readonly TextPair[] = [
  [
    'Слышите? Мурлычет в одной тональности с вентилятором. Я подпеваю скрипом.',
    'Do you hear that? It purrs in tune with the fan. I do the squeaking.',
  ],
  [
    'Гладьте, гладьте. Я не ревную. Я просто тоже стою рядом.',
    'Go on petting it. I am not jealous. I just happen to stand here, too.',
  ],
];

export function hearPurring(): void {
  if (mayRemark() && isFirstTime('purr')) remark(pick(Math.random, purrLines), '🐱', 7000);
  blushFor(2000);
}

/** Something pleases it. */
export function blushFor(milliseconds: number): void {
  appPinnet.setAccessory('blush', true);
  setTimeout(() => appPinnet.setAccessory('blush', false), milliseconds);
}
