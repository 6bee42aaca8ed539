/*
 * Shows a conversation as a talking face, a line typed out letter by letter, and numbered answers.
 * The conversation holds the state of the talk; this code passes it the chosen index and then
 * builds the page again from what it says next. `spoken` counts the letters shown so far and
 * drives both the text and the mouth. The frames and the key listener are bound to `ui.modalLife`,
 * so they end with the modal.
 */
import type { Conversation } from '../rules/talk.ts';
import { say } from '../rules/words.ts';
import type { WastrelUI } from '../ui.ts';
import { portrait, portraitSize } from '../view/portraits.ts';
import { button, make } from './make.ts';

const lettersPerSecond = 55;

export function dialogue(ui: WastrelUI, conversation: Conversation): HTMLElement {
  const { meeting } = conversation;
  const face = make('canvas');
  Object.assign(face, portraitSize);
  const says = make('p', 'wa-says');
  const answers = make('div', 'wa-answers');
  const life = ui.modalLife;
  let spoken = 0;

  const focusFirst = () => answers.querySelector('button')?.focus({ preventScroll: true });
  const showPage = () => {
    // An answer can end the talk, so this is checked before a page is built from it.
    if (conversation.isOver) return ui.closeModal();
    spoken = 0;
    says.textContent = '';
    answers.replaceChildren(
      ...conversation.answers.map(({ text, needs }, index) => {
        const mark = needs ? `[${say(needs.name)}] ` : '';
        return button(
          `${index + 1}. ${mark}${say(text)}`,
          () => choose(index),
          needs ? 'wa-answer is-special' : 'wa-answer',
        );
      }),
    );
    focusFirst();
  };
  const choose = (index: number) => {
    // Keys reach this too, so a 7 where three answers stand is dropped here.
    if (!conversation.answers[index]) return;
    ui.audio.playUI('click');
    conversation.answer(index);
    showPage();
  };

  life.frames((seconds, now) => {
    const text = say(conversation.says);
    const isSpeaking = spoken < text.length;
    if (isSpeaking) {
      spoken = Math.min(text.length, spoken + seconds * lettersPerSecond);
      says.textContent = text.slice(0, Math.floor(spoken));
    }
    const beat = Math.floor(now / 110) % 4;
    // The mouth opens wide on a vowel in Russian or Latin letters; on other letters it switches
    // between half open and shut every 110 ms.
    const isVowel = /[аеёиоуыэюяaeiouy]/i.test(text.charAt(Math.floor(spoken)));
    const jaw = isSpeaking ? (isVowel ? 1 : beat % 2 ? 0.5 : 0) : 0;
    // One portrait blinks for 130 ms in each 3.7 seconds, and the jaw is held shut meanwhile.
    const lids = meeting.portrait === 'vossley' && now % 3700 < 130 ? 1 : 0;
    const context = face.getContext('2d')!;
    context.clearRect(0, 0, face.width, face.height);
    context.drawImage(portrait(meeting.portrait, lids ? 0 : jaw, lids), 0, 0);
  });
  says.addEventListener('click', () => {
    // Stopping just short of the end keeps `isSpeaking` true for one more frame, which writes the
    // full text. Set to the full length, the frame would skip the writing and leave the line cut
    // off.
    spoken = say(conversation.says).length - 0.01;
  });
  const box = make(
    'div',
    'wa-dialogue',
    make('div', 'wa-face', face, make('b', '', meeting.name)),
    make('div', 'wa-words', says, answers),
  );
  // Whoever has clicked beside the talk may still answer with a key.
  const hear = ({ key }: KeyboardEvent) => {
    if (ui.isPaused) return;
    // The key `1` gives index 0. Letters give NaN and `0` gives -1, and both fail the test below.
    const index = Number(key) - 1;
    if (index >= 0) choose(index);
    else if (key.startsWith('Arrow') && !box.contains(document.activeElement)) focusFirst();
  };
  ui.container.addEventListener('keydown', hear, { signal: life.signal });
  showPage();
  return box;
}
