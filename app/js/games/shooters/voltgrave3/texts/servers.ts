/*
 * Makes up a server list and the players on each server from seeded random numbers, so neither has
 * to be stored. serversOf gives each row a seed of its own, and peopleOf later rebuilds the same
 * players from that seed, n and gt. Draws come off one stream in the order of the code, so adding,
 * removing or moving one changes what follows it.
 */
import { ARENAS, type MapId } from '../arenas/arenas.ts';
import { rng } from '../rules/core.ts';
import type { BotEntry, Gametype, Mod } from '../rules/game.ts';
import { botKeys } from './cast.ts';

export interface Server {
  name: string;
  map: MapId;
  gt: Gametype;
  n: number;
  max: number;
  ping: number;
  seed: number;
  mod: Mod;
}

export const serverNames: readonly string[] = [
  'Brennhold | мост ЛЕВЫЙ',
  'Подвал у Мишки',
  'Политех, общага 5, этаж 3',
  'Только рельса, без обид',
  'Сервер имени BOBR (стена слева)',
  'Сенина мама: до девяти',
  'NIGHT SHIFT / no bots (honest)',
  'Рассада 30:4, тренировка',
  'Балка Димы, вход платный',
  'Clan [RAM] 64MB+ only',
  'Дача. Модем. Терпение',
  'Eleven-B vs. Everybody',
  'Без читеров и без Вадика',
  'Котельная №2',
  'LOW PING (по местным меркам)',
  'Клуб ветеранов второй части',
  'Чипсы не на коврик',
  'Uni Lab 204, till the janitor comes',
  'Молочная кухня DM',
  'Solderhall: timedemo friends',
  'Ночь с пятницы на субботу',
  'Кто взял мою отвёртку',
  'Instant Noodles, Instant Gibs',
  'Пельменная «Фраг»',
  'Телефон занят до утра',
  'Третий подъезд, домофон сломан',
  'Grandma’s 486 (do not laugh)',
  'Учительская (тсс)',
  'ДК «Прогресс», зал 2',
  'The Damp Chapel 24/7',
  'Склад шнурков',
  'Покурить вышли, сервер работает',
];

/** Those whom one knows from letters, chats and the club, and those whom nobody knows. */
export const nicknames: readonly string[] = [
  'Mishka',
  'BOBR',
  'Senya',
  'Senyas_Mama',
  'SokoL[98]',
  'SokoL',
  'Zamena',
  'ARIADNA.L',
  'Rassada_1',
  'Rassada_2',
  'Rinat_dvor',
  'Leha_na_dache',
  'Kilobyte_cat',
  'Sveta_K',
  'Volt',
  'vadik_lirik',
  'Alexey_97',
  'Nochnik',
  'PELMEN',
  'x_Krot_x',
  'MamaZovet',
  'NeVstavay',
  'Rels',
  'RAM64',
  'Noolyator',
  'DialUp_Dima',
  'Shnurok',
  'Podval',
  'Ne_Bot',
  'tochno_ne_bot',
  'Lapsha',
  'GrandPrix',
  'Zaryadka',
  'Kefir',
  'U_Menya_Ping',
  'BezZvuka',
  'Tapok',
  'Modemych',
  'CampFire',
  'Kto_Gde',
  'Levyi_Most',
  'Pravyi_Most',
  'Chipsy',
  'nikolay_2',
  'FizrukFan',
  'LampPost',
  'OhNoMyFood',
  'one_more',
  'last_game_rly',
  'Disketa',
  'Vilka220',
  'Kompot',
  'Homyak',
  'SpaceBarFace',
  'Zub',
  'Tramvay',
  'quiet_guy',
  'Tetya_Galya',
  'Perezvonyu',
  'Printer',
  'Yozh',
  'Semki',
  'Bublik',
  'Kto_Vyklyuchil_Svet',
];

/**
 * Counts whole days since 1970 in UTC, so the list changes at midnight UTC, not at local midnight.
 */
const day = () => Math.floor(Date.now() / 86_400_000);

/** The servers of today: tomorrow there are others. */
export function serversOf(refresh = 0, today = day()): Server[] {
  const rnd = rng(today * 31 + refresh);
  const list = Array.from({ length: 9 }, (_, at): Server => {
    const { map } = ARENAS[rnd.int(ARENAS.length)]!;
    // The second draw happens only if the first misses: 20% tourney, 28% team (0.8 × 0.35), 52%
    // ffa.
    const gt: Gametype = rnd() < 0.2 ? 'tourney' : rnd() < 0.35 ? 'team' : 'ffa';
    const max = gt === 'tourney' ? 2 : 8;
    // With eight places this is 2 + int(5), so 2 to 6 players and room for more; a tourney has one
    // player waiting and skips the draw.
    const n = gt === 'tourney' ? 1 : 2 + rnd.int(max - 3);
    // Nine consecutive positions in a list of 32 cannot repeat a name. A refresh changes the rest
    // of a row but not this set of names.
    const name = serverNames[(at + today) % serverNames.length]!;
    const ping = 40 + rnd.int(320);
    const seed = rnd.int(1_000_000_000);
    return { name, map, gt, n, max, ping, seed, mod: rnd() < 0.15 ? 'instagib' : 'basevlt' };
  });
  return list.sort((one, other) => one.ping - other.ping);
}

/** Who plays there: the same people for whoever comes a second time. */
export function peopleOf({ seed, n, gt }: Server): BotEntry[] {
  const rnd = rng(seed);
  // The splice below removes what it draws, so it needs a copy to keep the shared list whole.
  const names = [...nicknames];
  return Array.from({ length: n }, (_, at): BotEntry => {
    const bot = botKeys[rnd.int(botKeys.length)]!;
    // Taking the name out keeps names unique on a server, though bots may repeat.
    const name = names.splice(rnd.int(names.length), 1)[0]!;
    const skill = 2 + rnd.int(3);
    const ping = 30 + rnd.int(300);
    return { bot, name, skill, ping, team: gt === 'team' ? (at % 2 === 0 ? 'blue' : 'red') : undefined };
  });
}
