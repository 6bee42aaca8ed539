/*
 * Commands that work on the session object they are handed. Variables, the echo state and the
 * error level are altered in place and so last into the next command, while whatever is to be seen
 * goes back as a reply.
 */
import { inLanguage } from '../texts.ts';
import type { DosCall } from './commands.ts';
import { message } from './messages.ts';
import { askForKey, type DosReply, say, waitForKey } from './reply.ts';

/** Shows its text as it was typed, blanks and all; `ON` and `OFF` are for the prompt. */
export function echo({ rest, session }: DosCall): DosReply {
  const text = rest.slice(1);
  const state = /^\s*(on|off)\s*$/i.exec(text)?.[1]?.toLowerCase();
  if (state) {
    session.echoes = state === 'on';
    return say();
  }
  // A rest of `.` leaves an empty text yet is not blank, so an empty line is said; a blank rest
  // asks for the state.
  if (text || !/^\s*$/.test(rest)) return say(text);
  const word = session.echoes ? ['включён', 'on'] : ['выключен', 'off'];
  return say(inLanguage([`Вывод команд на экран ${word[0]}`, `ECHO is ${word[1]}`]));
}

/** A line may put a variable into itself, twice, again and again. */
const longestValue = 8191;

export function setVariable({ rest, session: { variables } }: DosCall): DosReply {
  const [name = '', ...values] = rest.trimStart().split('=');
  const key = name.trim().toUpperCase();
  // Without `=` the name is a prefix: `SET P` lists PROMPT and PATH, and no name lists everything.
  if (values.length === 0) {
    const shown = [...variables].filter(([each]) => each.startsWith(key)).map(([each, text]) => `${each}=${text}`);
    return shown.length > 0 ? say(...shown) : say(message('noVariable', key));
  }
  if (!key) return say(message('missing'));
  // Only the first `=` divides: `A=B=C` sets A to `B=C`.
  const value = values.join('=');
  if (value.length > longestValue) return say(message('tooLong'));
  if (value) variables.set(key, value);
  else variables.delete(key);
  return say();
}

export function setPath({ rest, session: { variables } }: DosCall): DosReply {
  const wanted = rest.replace(/^[\s=]+/, '').trim();
  if (!wanted) return say(`PATH=${variables.get('PATH') ?? inLanguage(['(пусто)', '(none)'])}`);
  if (wanted === ';') variables.delete('PATH');
  else if (wanted.length > longestValue) return say(message('tooLong'));
  else variables.set('PATH', wanted.toUpperCase());
  return say();
}

export function setPrompt({ rest, session: { variables } }: DosCall): DosReply {
  // One leading blank or `=` goes; further blanks belong to the prompt.
  const wanted = rest.replace(/^[\s=]/, '') || '$P$G';
  if (wanted.length > longestValue) return say(message('tooLong'));
  variables.set('PROMPT', wanted);
  return say();
}

export const pause = (): DosReply => waitForKey(message('pause'), () => say());

/** `CHOICE /C:ABC Which one`: the place of the answer among the keys is the error level. */
export function chooseKey({ words, switches, session }: DosCall): DosReply {
  const keys = [...switches].find((each) => /^C\w+$/.test(each))?.slice(1) ?? 'YN';
  const prompt = `${words.join(' ')}[${[...keys].join(',')}]?`;
  const askAgain = (): DosReply =>
    askForKey(prompt, (key) => {
      const at = keys.indexOf(key.toUpperCase());
      // `indexOf('')` is 0, so without the length test an empty key would count as the first
      // choice.
      if (at < 0 || key.length !== 1) return askAgain();
      // With the keys ABC, B is found at 1 and gives 2.
      session.errorLevel = at + 1;
      return say();
    });
  return askAgain();
}
