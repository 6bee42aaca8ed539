import { escape } from '#lib/escape.ts';
import { Icons } from '#shell/icons.ts';
import type { Pose } from './figure/pose.ts';

type Face = Partial<Pick<Pose, 'mouth' | 'browUp' | 'browTilt' | 'lid' | 'blush'>>;

const faces = {
  glad: { mouth: 'grin', browUp: 2 },
  proud: { mouth: 'grin', browUp: 3, lid: 0.28 },
  amazed: { mouth: 'round', browUp: 4 },
  afraid: { mouth: 'wavy', browUp: 4, browTilt: 1 },
  sorry: { mouth: 'sad', browTilt: 1, browUp: 2 },
  cross: { mouth: 'flat', browTilt: -1, lid: 0.3 },
  sly: { mouth: 'small', browTilt: -0.5, lid: 0.3 },
  shy: { mouth: 'small', browTilt: 0.7, blush: true },
  silly: { mouth: 'tongue', browUp: 3 },
  calm: {},
} as const satisfies Record<string, Face>;

/** The picture that stands for a sign, and the face that goes with it. Pictures are the machine's own, not the font's. */
const moods: Readonly<Record<string, readonly [icon: string, face: keyof typeof faces]>> = {
  '📎': ['pinnet', 'calm'],
  '📝': ['file-txt', 'calm'],
  '💡': ['gif-bulb', 'glad'],
  '✨': ['gif-star', 'glad'],
  '🕶': ['gif-cool', 'proud'],
  '🤫': ['gif-mute', 'sly'],
  '😕': ['gif-sad', 'sorry'],
  '😇': ['gif-smile', 'shy'],
  '🗑': ['recycle-bin-empty', 'glad'],
  '🔑': ['gif-key', 'sly'],
  '💾': ['gif-disk', 'glad'],
  '✍': ['gif-book', 'calm'],
  '⚡': ['gif-flame', 'amazed'],
  '☕': ['gif-coffee', 'calm'],
  '🫡': ['gif-check', 'proud'],
  '🦖': ['gif-skull', 'amazed'],
  '🤪': ['gif-tongue', 'silly'],
  '🛸': ['gif-ufo', 'amazed'],
  '👽': ['gif-alien', 'amazed'],
  '🚨': ['gif-warn', 'afraid'],
  '⚠': ['gif-warn', 'afraid'],
  '🚁': ['pinnet', 'glad'],
  '🚀': ['gif-rocket', 'glad'],
  '😱': ['gif-sad', 'afraid'],
  '😬': ['gif-grin', 'afraid'],
  '😊': ['gif-smile', 'shy'],
  '😀': ['gif-grin', 'glad'],
  '😂': ['gif-laugh', 'silly'],
  '😢': ['gif-sad', 'sorry'],
  '😒': ['gif-sad', 'cross'],
  '😴': ['gif-moon', 'calm'],
  '🗄': ['briefcase', 'shy'],
  '🖼': ['gif-palette', 'glad'],
  '🖨': ['gif-printer', 'calm'],
  '🖥': ['gif-pc', 'glad'],
  '🕐': ['gif-clock', 'amazed'],
  '⏳': ['gif-clock', 'calm'],
  '🔮': ['gif-eye', 'sly'],
  '🔨': ['gif-tools', 'glad'],
  '🔧': ['gif-tools', 'calm'],
  '🔥': ['gif-flame', 'amazed'],
  '🔒': ['gif-lock', 'sly'],
  '🔎': ['gif-search', 'calm'],
  '🔌': ['power-plug', 'calm'],
  '📼': ['gif-vhs', 'calm'],
  '📺': ['gif-tv', 'glad'],
  '📨': ['gif-mail', 'glad'],
  '✉': ['gif-mail', 'calm'],
  '📦': ['gif-box', 'amazed'],
  '📡': ['modem', 'calm'],
  '📜': ['file-ini', 'amazed'],
  '📌': ['file-txt', 'sly'],
  '📖': ['gif-book', 'calm'],
  '💿': ['gif-cd', 'glad'],
  '💼': ['briefcase', 'sly'],
  '💻': ['gif-pc', 'glad'],
  '💬': ['gif-chat', 'glad'],
  '👌': ['gif-check', 'glad'],
  '✅': ['gif-check', 'glad'],
  '🐑': ['gif-sheep', 'glad'],
  '🐱': ['gif-cat', 'glad'],
  '🐶': ['gif-dog', 'glad'],
  '🎯': ['gif-check', 'proud'],
  '🎬': ['gif-film', 'glad'],
  '🎧': ['gif-music', 'proud'],
  '🎵': ['gif-music', 'glad'],
  '🎉': ['gif-gift', 'glad'],
  '🎂': ['gif-gift', 'glad'],
  '🎁': ['gif-gift', 'glad'],
  '🎄': ['gif-gift', 'glad'],
  '🏆': ['gif-trophy', 'proud'],
  '🎮': ['gif-joystick', 'glad'],
  '🎲': ['gif-dice', 'sly'],
  '🍿': ['gif-film', 'glad'],
  '🌅': ['gif-sun', 'glad'],
  '☀': ['gif-sun', 'glad'],
  '🌙': ['gif-moon', 'calm'],
  '❤': ['gif-heart', 'shy'],
  '❓': ['gif-question', 'sly'],
  '❌': ['gif-cross', 'sorry'],
  '🌐': ['gif-globe', 'calm'],
  '🏠': ['gif-home', 'glad'],
  '⭐': ['gif-star', 'proud'],
  '🪙': ['gif-coin', 'sly'],
  '🎸': ['gif-guitar', 'glad'],
  '🎤': ['gif-mic', 'glad'],
  '🎻': ['gif-music', 'glad'],
  '🎺': ['gif-music', 'glad'],
  '🎷': ['gif-music', 'glad'],
  '🕺': ['gif-music', 'glad'],
  '🚌': ['gif-car', 'glad'],
  '☎': ['gif-phone', 'calm'],
  '📕': ['gif-book', 'calm'],
  '🕰': ['gif-clock', 'calm'],
  '🐈': ['gif-cat', 'glad'],
  '👷': ['gif-construction', 'glad'],
  '🌈': ['gif-palette', 'glad'],
};
/** For all that has no picture of its own; such signs come with films. */
const otherwise = 'gif-film';

/** The mark that asks for the coloured form of a sign. */
const withoutMark = (sign: string): string => sign.replace('\ufe0f', '');

export const faceOf = (mood: string): Face => faces[moods[withoutMark(mood)]?.[1] ?? 'calm'];

export const pictureOf = (sign: string): string | undefined => {
  const icon = moods[withoutMark(sign)]?.[0];
  return icon && Icons[icon];
};

/** What stands at the head of a balloon. */
export const pictureOfMood = (mood: string): string | undefined => pictureOf(mood) ?? (mood && Icons[otherwise]);

const signs = /\p{Extended_Pictographic}\ufe0f?|[◄►]/gu;

/** Puts the machine's own pictures in the place of signs that its font does not have. */
export function drawSigns(element: HTMLElement): void {
  const texts = document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
  const found: Text[] = [];
  while (texts.nextNode())
    if ((texts.currentNode.nodeValue ?? '').search(signs) >= 0) found.push(texts.currentNode as Text);
  for (const text of found) {
    const template = document.createElement('template');
    template.innerHTML = escape(text.data).replace(signs, (sign) => {
      const picture = pictureOf(sign);
      return picture ? `<span class="pinnet-sign">${picture}</span>` : `<span class="pinnet-arrow">${sign}</span>`;
    });
    text.replaceWith(template.content);
  }
}
