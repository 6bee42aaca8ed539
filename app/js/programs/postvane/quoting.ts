import { inLanguage, type TextPair, t } from '#shell/texts.ts';
import { dateText } from './state.ts';
import type { Mail } from './types.ts';

const heading: TextPair = ['Исходное сообщение', 'Original Message'];

/** Who wrote to whom, when and about what, a line for each. */
export const headersOf = ({ from, to, ts, subject }: Mail): string[] => [
  `${t('postvane.from')}: ${from}`,
  `${t('postvane.to')}: ${to}`,
  `${t('postvane.written')}: ${dateText(new Date(ts))}`,
  `${t('postvane.subject')}: ${subject}`,
];

/** "Re: " once, however often a letter goes to and fro. */
export const replySubject = (subject: string): string => `Re: ${subject.replace(/^(re|fw|fwd):\s*/i, '')}`;
export const forwardSubject = (subject: string): string => `Fw: ${subject.replace(/^(re|fw|fwd):\s*/i, '')}`;

export function quoted(mail: Mail): string {
  const lines = mail.body.split('\n').map((line) => (line.startsWith('>') ? `>${line}` : `> ${line}`.trimEnd()));
  return `\n\n----- ${inLanguage(heading)} -----\n${headersOf(mail).join('\n')}\n\n${lines.join('\n')}\n`;
}

/** What the user has written himself: without the letter that he answers. */
export function ownText(body: string): string {
  const [own = ''] = body.split(new RegExp(`^-+ (?:${heading.join('|')}) -+$`, 'm'));
  return own
    .split('\n')
    .filter((line) => !line.startsWith('>'))
    .join('\n')
    .trim();
}
