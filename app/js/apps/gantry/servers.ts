/*
 * Makes up game servers from hashes of the game id, the seed and the position in the list. Nothing
 * is stored and no random numbers are drawn, so a caller gets other servers for a game by changing
 * the seed.
 */
import { hashText } from '../../lib/hash-text.ts';

export interface GameServer {
  name: string;
  players: string;
  map: string;
  ping: number;
}

const names = [
  'Подвал на Лесной',
  'Nochnoy Dozor',
  'МГТУ Общага №9',
  'Ural Frag Zone',
  'Кафе «Байт»',
  'Pingless in Perm',
  'Клан [ВАТА]',
  'Sibir LAN',
  'Только свои',
  'Ламерам вход',
  'Zelenograd Arena',
  'Дача у Палыча',
  'NSK.NET public',
  'Без читеров!!!',
  'Кофе и фраги',
  'Old School 24/7',
  'Провайдер «Нить»',
  'Гараж 3-й кооператив',
  'Balkan Express',
  'After School',
];

const commonMaps = [
  'ARENA1',
  'CASTLE',
  'DOCKS',
  'FACTORY',
  'CANYON',
  'TEMPLE',
  'SEWERS',
  'ROOFTOPS',
  'DUNES',
  'BUNKER',
];

/** Four to seven servers, the same for the same game and seed, the nearest first. */
export function serverList(id: string, seed: string | number, maps: readonly string[] = commonMaps): GameServer[] {
  const count = 4 + (hashText(`${id}${seed}`) % 4);
  const servers = Array.from({ length: count }, (_, at) => {
    // One hash feeds the fields through different shifts and divisors, so they vary apart. A value
    // of 1000 gives 8 slots, players '1/8', name 5, map 7 of the common ones and a ping of 40.
    // Pings range from 40 to 399.
    const mixed = hashText(`${id}:${seed}:${at}`);
    const slots = [8, 10, 12, 16, 20][mixed % 5]!;
    return {
      name: names[(mixed >>> 3) % names.length]!,
      players: `${mixed % (slots + 1)}/${slots}`,
      map: maps[(mixed >>> 7) % maps.length]!,
      ping: 40 + ((mixed >>> 11) % 360),
    };
  });
  return servers.sort((a, b) => a.ping - b.ping);
}
