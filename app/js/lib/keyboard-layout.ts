/** What stands on the same keys in both alphabets. */
export const latinKeys = "qwertyuiop[]asdfghjkl;'zxcvbnm,.`";
export const cyrillicKeys = 'йцукенгшщзхъфывапролджэячсмитьбюё';

/** What was meant by somebody who forgot to change the layout of the keyboard. */
export const inOtherLayout = (text: string): string =>
  [...text.toLowerCase()].map((letter) => cyrillicKeys[latinKeys.indexOf(letter)] ?? letter).join('');
