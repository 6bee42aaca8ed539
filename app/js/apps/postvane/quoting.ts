import type { Mail } from './types.ts';

export const heading = 'Исходное сообщение';

/** "Re: " once, however often a letter goes to and fro. */
export const replySubject = (subject: string): string => `Re: ${subject.replace(/^(re|fw|fwd):\s*/i, '')}`;
export const forwardSubject = (subject: string): string => `Fw: ${subject.replace(/^(re|fw|fwd):\s*/i, '')}`;

export function quoted({ from, to, date, subject, body }: Mail): string {
  const lines = body.split('\n').map((line) => (line.startsWith('>') ? `>${line}` : `> ${line}`.trimEnd()));
  const head = [`От: ${from}`, `Кому: ${to}`, `Дата: ${date}`, `Тема: ${subject}`];
  return `\n\n----- ${heading} -----\n${head.join('\n')}\n\n${lines.join('\n')}\n`;
}

/** What the user has written himself: without the letter that he answers. */
export function ownText(body: string): string {
  const [own = ''] = body.split(new RegExp(`^-+ ${heading} -+$`, 'm'));
  return own
    .split('\n')
    .filter((line) => !line.startsWith('>'))
    .join('\n')
    .trim();
}
