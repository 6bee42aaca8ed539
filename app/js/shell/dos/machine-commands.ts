/*
 * Answers the questions about the machine itself: date, time, version and memory. The date and
 * time commands format the moment given in the call and share `showClock`, which shows it and asks
 * for a new value without ever setting one. Version and memory are fixed texts and figures.
 */
import { i18n, inLanguage, localeTag, type TextPair } from '../texts.ts';
import type { DosCall } from './commands.ts';
import { grouped } from './messages.ts';
import { ask, type DosReply, say } from './reply.ts';

const locale = () => (i18n.currentLang === 'en' ? 'en-GB' : 'ru-RU');

/** The clock is that of the real machine, which a program of this one cannot set. */
function showClock(now: string, question: TextPair, switches: ReadonlySet<string>): DosReply {
  // `/T` only shows the value and asks nothing, so a batch file need not wait for an answer.
  if (switches.has('T')) return say(now);
  const refusal = inLanguage(['Часы этой машины идут верно сами', 'The clock of this machine keeps itself right']);
  // An empty or blank answer ends quietly; anything else, even a proper date, gets the refusal.
  return ask(inLanguage(question), (answer) => (answer.trim() ? say(refusal) : say()), [now]);
}

export function showDate({ now, switches }: DosCall): DosReply {
  const date = now.toLocaleDateString(localeTag(), {
    weekday: 'short',
    day: '2-digit',
    month: '2-digit',
    year: 'numeric',
  });
  return showClock(`${inLanguage(['Сегодня', 'Today is'])} ${date}`, ['Новая дата: ', 'New date: '], switches);
}

export function showTime({ now, switches }: DosCall): DosReply {
  const time = now.toLocaleTimeString(locale());
  return showClock(`${inLanguage(['Сейчас', 'It is'])} ${time}`, ['Новое время: ', 'New time: '], switches);
}

/**
 * Gives bare lines and not a reply, so the caller has to wrap them.
 */
export const version = (): string[] => [
  '',
  inLanguage(['Brennic DOS [версия 7.1.1998]', 'Brennic DOS [Version 7.1.1998]']),
  '',
];

export function memory(): DosReply {
  const rows: [TextPair, number][] = [
    [['Обычная', 'Conventional'], 640],
    [['Верхняя', 'Upper'], 155],
    [['Зарезервированная', 'Reserved'], 229],
    [['Расширенная', 'Extended'], 64_512],
  ];
  // 20 for the name, 9 for the number and the `K` make 30, the length of the dashes. The total is
  // 640 + 155 + 229 + 64,512 = 65,536K.
  const line = (name: string, kilobytes: number) => `${name.padEnd(20)}${grouped(kilobytes).padStart(9)}K`;
  const total = rows.reduce((sum, [, kilobytes]) => sum + kilobytes, 0);
  return say(
    '',
    ...rows.map(([name, kilobytes]) => line(inLanguage(name), kilobytes)),
    '-'.repeat(30),
    line(inLanguage(['Всего памяти', 'Total memory']), total),
    '',
  );
}
