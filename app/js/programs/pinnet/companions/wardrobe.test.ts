/*
 * Tests what the wardrobe accepts from storage, how things for the eyes give way to each other,
 * and how outfit files and the quiz reach it. The helper `wearing` fills the storage, builds a
 * wardrobe from it and puts that on `window`, where the other companions look it up.
 */
import { beforeEach, expect, test } from 'vitest';
import { appPinnet } from '../pinnet.ts';
import { pinnetActors } from './actors.ts';
import { pinnetSmallTalk } from './small-talk.ts';
import { PinnetWardrobe } from './wardrobe.ts';

beforeEach(() => appPinnet.show({ instant: true }));

const wearing = (owned: string[], equipped: object) => {
  // Written before the construction, because the constructor reads it.
  localStorage.setItem('orvane_pinnet_wardrobe', JSON.stringify({ owned, equipped }));
  const wardrobe = new PinnetWardrobe();
  window.pinnetWardrobe = wardrobe;
  return wardrobe;
};

test('things that are no longer made, not owned or for another place are not worn', () => {
  // One case for each place: the crown is owned and fits, the cape is no known item, the scarf is
  // not owned, and the tie belongs elsewhere than on the feet.
  const wardrobe = wearing(['crown', 'cape', 'tie'], { head: 'crown', eyes: 'cape', neck: 'scarf', feet: 'tie' });
  expect(wardrobe.owned).toEqual(['crown', 'tie']);
  expect(wardrobe.getOutfit()).toEqual({ head: 'crown', eyes: null, neck: null, feet: null });
});

test('sunglasses and everything else for the eyes exclude each other', () => {
  const wardrobe = wearing(['sunglasses', 'monocle'], {});
  wardrobe.equip('sunglasses');
  expect(localStorage.getItem('orvane_pinnet_glasses')).toBe('true');
  // Putting on the monocle has to switch the stored sunglasses off.
  wardrobe.equip('monocle');
  expect(localStorage.getItem('orvane_pinnet_glasses')).toBe('false');
  expect(appPinnet.figure.layers.eyes.querySelector('svg')).not.toBeNull();
  wardrobe.equip('sunglasses');
  // Sunglasses are kept outside the four places, so this one is empty while they are worn.
  expect(wardrobe.getEquippedId('eyes')).toBeNull();
  expect(wardrobe.equip('crown')).toBe(false);
  // The assistant is shared between tests and would otherwise keep them on.
  appPinnet.setGlasses(false);
});

test('an outfit file puts on what is owned and offers the wardrobe for the rest', () => {
  const wardrobe = wearing(['crown'], {});
  expect(pinnetActors.openOutfitFile('king.oft')).toBe(true);
  expect(wardrobe.getEquippedId('head')).toBe('crown');
  // The file is recognised in capitals too. What it asks for is not owned, so the call succeeds
  // while the crown stays on.
  expect(pinnetActors.openOutfitFile('CHEF.OFT')).toBe(true);
  expect(wardrobe.getEquippedId('head')).toBe('crown');
  expect(pinnetActors.openOutfitFile('README.TXT')).toBe(false);
});

test('a faultless round of the quiz opens its prize', () => {
  const wardrobe = wearing([], {});
  expect(wardrobe.isLocked('master')).toBe(true);
  pinnetSmallTalk.startQuiz();
  const round = pinnetSmallTalk.quizRound.length;
  for (let question = 0; question < round; question++) {
    expect(appPinnet.balloon.textContent).toContain(`вопрос ${question + 1} из ${round}`);
    // The right answer is taken from the round itself, so the test does not depend on the order of
    // questions.
    const right = pinnetSmallTalk.quizRound[question]?.options.find(({ correct }) => correct);
    const buttons = [...appPinnet.balloon.querySelectorAll<HTMLElement>('.pinnet-options button')];
    expect(buttons.map(({ textContent }) => textContent?.slice(0, 3))).toEqual(['[A]', '[B]', '[C]', '[D]']);
    // The answer may contain markup, whereas a button is read as plain text. Passing it through an
    // element makes both comparable.
    const answer = document.createElement('div');
    answer.innerHTML = right?.text ?? '';
    // Cutting four characters removes the letter in brackets and the space after it.
    buttons.find(({ textContent }) => textContent?.slice(4) === answer.textContent)?.click();
    // After the answer, the first button leads on to the next question.
    appPinnet.balloon.querySelector<HTMLElement>('.pinnet-options button')?.click();
  }
  expect(pinnetSmallTalk.quizScore).toBe(round);
  expect(wardrobe.isLocked('master')).toBe(false);
});
