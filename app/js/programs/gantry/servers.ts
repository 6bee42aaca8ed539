/*
 * Makes up servers from hashes of game, seed and position, so that equal arguments give equal
 * lists without anything being stored.
 */
import { hashText } from '#lib/hash-text.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';

export interface GameServer {
  name: string;
  players: string;
  map: string;
  ping: number;
}

/** Some call themselves the same everywhere. */
const names: readonly (string | TextPair)[] = [
  ['Подвал на Лесной', 'Lesnaya Street Basement'],
  'Nochnaya Smena',
  ['Политех, общага №9', 'Polytech, Dorm 9'],
  'Ural Frag Zone',
  ['Кафе «Байт»', 'Café Byte'],
  'Pingless in Perm',
  ['Клан [ВАТА]', 'Clan [WOOL]'],
  'Sibir LAN',
  ['Только свои', 'Friends Only'],
  ['Ламерам вход', 'No Lamers'],
  'Zelenograd Arena',
  ['Дача у Палыча', 'Palych’s Dacha'],
  'NSK.NET public',
  ['Без читеров!!!', 'No Cheaters!!!'],
  ['Кофе и фраги', 'Coffee and Frags'],
  'Old School 24/7',
  ['Провайдер «Нить»', 'Provider "Thread"'],
  ['Гараж 3-й кооператив', 'Garage, 3rd Cooperative'],
  'Balkan Express',
  'After School',
];

/** Four to seven servers, the same for the same game and seed, the nearest first. */
export function serverList(id: string, seed: string | number, maps: readonly string[]): GameServer[] {
  // The remainder is 0 to 3. hashText must give whole numbers from zero up, as a negative
  // remainder would miss the arrays below.
  const count = 4 + (hashText(`${id}${seed}`) % 4);
  const servers = Array.from({ length: count }, (_, at) => {
    // Different bits feed different fields. A hash of 23 gives 16 slots, 23 % 17 = 6 players, the
    // third name, the first map and a ping of 40; pings end at 399. maps must not be empty, or
    // there is no map to take.
    const mixed = hashText(`${id}:${seed}:${at}`);
    const slots = [8, 10, 12, 16, 20][mixed % 5]!;
    const name = names[(mixed >>> 3) % names.length]!;
    return {
      name: typeof name === 'string' ? name : inLanguage(name),
      players: `${mixed % (slots + 1)}/${slots}`,
      map: maps[(mixed >>> 7) % maps.length]!,
      ping: 40 + ((mixed >>> 11) % 360),
    };
  });
  return servers.sort((a, b) => a.ping - b.ping);
}
