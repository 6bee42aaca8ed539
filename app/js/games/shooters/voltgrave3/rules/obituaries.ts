import type { Gender } from './records.ts';

interface Pronouns {
  his: string;
  him: string;
}
const pronouns: Readonly<Record<Gender, Pronouns>> = {
  m: { his: 'his', him: 'him' },
  f: { his: 'her', him: 'her' },
  n: { his: 'its', him: 'it' },
};

const selfLines: Readonly<Record<string, (who: Pronouns) => string>> = {
  suicide: () => 'suicides',
  falling: () => 'cratered',
  lava: () => 'does a back flip into the lava',
  slime: () => 'melted',
  trigger_hurt: () => 'was in the wrong place',
  crush: () => 'was squished',
  grenade_splash: ({ his }) => `tripped on ${his} own grenade`,
  rocket_splash: ({ him }) => `blew ${him}self up`,
  plasma_splash: ({ him }) => `melted ${him}self`,
  bfg_splash: () => 'should have used a smaller gun',
};

type Kill = readonly [phrase: string, after?: string];
/** What is said before the killer's name, and after it. */
export const OBITS: Readonly<Record<string, Kill>> = {
  gauntlet: ['was sawn down to size by'],
  machinegun: ['was perforated by'],
  shotgun: ['took a full load from'],
  grenade: ['caught a grenade from', ' and did not throw it back'],
  grenade_splash: ['stood too near to the present of'],
  rocket: ['swallowed a rocket from'],
  rocket_splash: ['almost dodged the rocket of'],
  lightning: ['was plugged in by'],
  railgun: ['was put on the rails by'],
  plasma: ['was dissolved by'],
  plasma_splash: ['was splashed by'],
  bfg: ['lost the argument with'],
  bfg_splash: ['overheard the argument of'],
  telefrag: ['was standing where', ' wanted to be'],
  lava: ['was shown the lava by'],
  slime: ['was shown the slime by'],
  falling: ['was helped over the edge by'],
  trigger_hurt: ['was sent into the wrong place by'],
  crush: ['was squished by'],
};

export function obituary(victim: string, attacker: string | undefined, mod: string, gender: Gender): string {
  const who = pronouns[gender] ?? pronouns.m;
  if (!attacker || attacker === victim) {
    const line = selfLines[mod]?.(who) ?? `killed ${who.him}self`;
    return `${victim} ${line}.`;
  }
  const [phrase, after = ''] = OBITS[mod] ?? ['was killed by'];
  return `${victim} ${phrase} ${attacker}${after}`;
}

// ── The same in Russian, in the present tense, which knows no gender ──

const russianSelf: Readonly<Record<string, string>> = {
  suicide: 'сдаётся, не дожидаясь остальных',
  falling: 'проверяет пол головой',
  lava: 'делает сальто в лаву',
  slime: 'растворяется в коллективе',
  trigger_hurt: 'оказывается не в том месте',
  crush: 'становится заметно тоньше',
  grenade_splash: 'спотыкается о собственную гранату',
  rocket_splash: 'взлетает на собственной ракете. По частям',
  plasma_splash: 'плавится от собственного усердия',
  bfg_splash: 'берёт аргумент не по размеру',
};
const russianKills: Readonly<Record<string, Kill>> = {
  gauntlet: ['идёт на дрова. Пилит'],
  machinegun: ['превращается в дуршлаг. Автор:'],
  shotgun: ['принимает полный заряд. Отправитель:'],
  grenade: ['ловит гранату. Подача:'],
  grenade_splash: ['стоит слишком близко к подарку. Даритель:'],
  rocket: ['глотает ракету. Угощает'],
  rocket_splash: ['почти уворачивается. Ракету прислал'],
  lightning: ['подключается к сети. Электрик:'],
  railgun: ['ложится на рельсы. Стрелочник:'],
  plasma: ['испаряется. Греет'],
  plasma_splash: ['попадает под брызги. Плещется'],
  bfg: ['проигрывает спор. Оппонент:'],
  bfg_splash: ['слышит чужой спор слишком близко. Говорит'],
  telefrag: ['занимает чужое место. Прибывает'],
  lava: ['знакомится с лавой. Представляет'],
  slime: ['знакомится со слизью. Представляет'],
  falling: ['летит вниз. Провожает'],
  trigger_hurt: ['оказывается не в том месте. Туда отправляет'],
  crush: ['становится тоньше. Утюжит'],
};

export function obituaryInRussian(victim: string, attacker: string | undefined, mod: string): string {
  if (!attacker || attacker === victim) return `${victim} ${russianSelf[mod] ?? 'уходит без посторонней помощи'}.`;
  const [phrase] = russianKills[mod] ?? ['выбывает. Причина:'];
  return `${victim} ${phrase} ${attacker}`;
}
