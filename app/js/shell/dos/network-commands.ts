/*
 * Plays the network commands without sending anything. `ping` checks the host against the sites of
 * this web and then steps through its replies by timed waits, each step handing itself on as the
 * next, until the summary closes the run. `addresses` shows the two adapters. Both take made-up
 * addresses from `addressOf`, which works them out from a hash of the name.
 */
import { hashText } from '../../lib/hash-text.ts';
import { siteHosts } from '../sites/hosts.ts';
import { inLanguage, type TextPair } from '../texts.ts';
import type { DosCall } from './commands.ts';
import { message } from './messages.ts';
import { type DosReply, say, wait } from './reply.ts';

const packets = 4;

/** Addresses that no machine of the real net can have. */
const addressOf = (host: string): string => {
  const hash = hashText(host);
  return `10.${hash % 200}.${(hash >> 8) & 127}.${1 + ((hash >> 16) & 127)}`;
};

const isOwn = (host: string) => /^(localhost|127\.0\.0\.1)$/.test(host);

/** Four questions, a second apart. The hosts of the web answer while the line is up. */
export function ping({ words: [wanted = ''] }: DosCall): DosReply {
  const host = wanted
    .toLowerCase()
    .replace(/^\w+:\/\//, '')
    .replace(/\/.*$/, '')
    .replace(/^www\./, '');
  if (!host) return say(message('missing'));
  // Only an explicit false means offline; an unset `isOnline` counts as connected. The machine's
  // own names skip this test and answer offline too.
  const isKnown = Object.values<string>(siteHosts).includes(host) && window.isOnline !== false;
  if (!isOwn(host) && !isKnown) return say(inLanguage([`Неизвестный узел ${host}.`, `Unknown host ${host}.`]));
  const address = isOwn(host) ? '127.0.0.1' : addressOf(host);
  const times: number[] = [];
  // The steps share `times`, whose length tells how many replies have been given. The summary
  // comes once it reaches `packets`.
  const next = (): DosReply => {
    if (times.length === packets) return say('', ...summary(address, times));
    const time = isOwn(host) ? 1 : 130 + Math.round(Math.random() * 90);
    times.push(time);
    const line = inLanguage([
      `Ответ от ${address}: байт=32 время=${time}мс TTL=47`,
      `Reply from ${address}: bytes=32 time=${time}ms TTL=47`,
    ]);
    // The time is already stored here, so the fourth reply waits just 200 before the summary and
    // the others a full second.
    return wait(times.length === packets ? 200 : 1000, next, line);
  };
  const head = inLanguage([
    `Обмен пакетами с ${host} [${address}], 32 байта:`,
    `Pinging ${host} [${address}] with 32 bytes:`,
  ]);
  return wait(isOwn(host) ? 1 : 300, next, '', head, '');
}

/** Under which addresses the net sees this machine. */
export function addresses(): DosReply {
  // The names end in a blank to part them from the dots that fill up to 18.
  const row = (name: TextPair, value: string) => `    ${inLanguage(name).padEnd(18, '.')}: ${value}`;
  const isOnline = window.isOnline !== false;
  const away = inLanguage(['нет соединения', 'not connected']);
  const name = window.OrvanetShell?.computerName ?? '';
  return say(
    '',
    inLanguage(['Сетевая плата Orvanet 10/100:', 'Orvanet 10/100 network adapter:']),
    row(['Имя ', 'Name '], name),
    row(['Адрес ', 'Address '], '192.168.0.98'),
    '',
    inLanguage(['Удалённый доступ, Dialmere 33600:', 'Dial-up adapter, Dialmere 33600:']),
    row(['Адрес ', 'Address '], isOnline ? addressOf(name) : away),
  );
}

/**
 * Needs at least one time, since an empty list would give infinite extremes and no average; `ping`
 * calls it with four.
 */
function summary(address: string, times: readonly number[]): string[] {
  const [least, most] = [Math.min(...times), Math.max(...times)];
  const average = Math.round(times.reduce((sum, time) => sum + time, 0) / times.length);
  return [
    inLanguage([`Статистика ${address}:`, `Statistics for ${address}:`]),
    inLanguage([
      `    Пакетов: отправлено ${times.length}, получено ${times.length}, потеряно 0`,
      `    Packets: sent ${times.length}, received ${times.length}, lost 0`,
    ]),
    inLanguage([
      `    Время: наименьшее ${least}мс, наибольшее ${most}мс, среднее ${average}мс`,
      `    Time: least ${least}ms, most ${most}ms, average ${average}ms`,
    ]),
  ];
}
