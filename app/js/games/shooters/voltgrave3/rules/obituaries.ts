/*
 * Turns a death into one sentence, in English or in Russian. Both functions first ask whether
 * somebody else did it: if not, they look up a line about the victim alone, otherwise a phrase
 * that leads up to the killer's name. The tables are keyed by the means of death, and a means
 * without an entry falls back to a general wording, so every death gets a sentence.
 */
import type { Gender } from './records.ts';

interface Pronouns {
  his: string;
  him: string;
}
/**
 * The word under him also has to work with "self" added: him, her and it give himself, herself and
 * itself.
 */
const pronouns: Readonly<Record<Gender, Pronouns>> = {
  m: { his: 'his', him: 'him' },
  f: { his: 'her', him: 'her' },
  n: { his: 'its', him: 'it' },
};

/**
 * Functions, because some lines need the victim's pronouns; the others ignore the argument.
 */
const selfLines: Readonly<Record<string, (who: Pronouns) => string>> = {
  suicide: () => 'suicides',
  falling: () => 'cratered',
  lava: () => 'does a back flip into the lava',
  slime: () => 'melted',
  trigger_hurt: () => 'was in the wrong place',
  grenade_splash: ({ his }) => `tripped on ${his} own grenade`,
  rocket_splash: ({ him }) => `blew ${him}self up`,
  plasma_splash: ({ him }) => `melted ${him}self`,
  bfg_splash: () => 'should have used a smaller gun',
};

/**
 * The second part follows the name directly, so it has to bring its own space or punctuation.
 */
type Kill = readonly [phrase: string, after?: string];
/** What is said before the killer's name, and after it. */
export const OBITS: Readonly<Record<string, Kill>> = {
  gauntlet: ['is sawn out of the tournament by'],
  machinegun: ['cannot keep up with the pace of'],
  shotgun: ['is beaten from close range by'],
  grenade: ['catches the ball! It was no ball! Throw-in:'],
  grenade_splash: ['is caught offside by the grenade of'],
  rocket: ['takes it on the chest! Shot by'],
  rocket_splash: ['nearly gets there, nearly, but not past'],
  lightning: ['is electrified, like all of us, by'],
  railgun: ['never saw it coming! From the halfway line:'],
  plasma: ['is on fire tonight, thanks to'],
  plasma_splash: ['is singed on the touchline by'],
  bfg: ['is swept off the pitch, and so is the pitch, by'],
  bfg_splash: ['could not leave the stadium in time. Thunder by'],
  telefrag: ['is substituted. Coming on:'],
  lava: ['goes into the lava after a hard tackle by'],
  slime: ['goes into the slime after a hard tackle by'],
  falling: ['goes over the boards! Checked by'],
  trigger_hurt: ['is forced out of play by'],
};

export function obituary(victim: string, attacker: string | undefined, mod: string, gender: Gender): string {
  const who = pronouns[gender] ?? pronouns.m;
  // An empty name counts as no attacker.
  if (!attacker || attacker === victim) {
    // A means without a line makes the optional call give undefined, and the fallback steps in:
    // mod "x" with gender "f" reads "killed herself".
    const line = selfLines[mod]?.(who) ?? `killed ${who.him}self`;
    return `${victim} ${line}.`;
  }
  // Unlike the lines above, this sentence gets no full stop: A, B and "railgun" give "A never saw
  // it coming! From the halfway line: B".
  const [phrase, after = ''] = OBITS[mod] ?? ['was killed by'];
  return `${victim} ${phrase} ${attacker}${after}`;
}

// ── The same in Russian, in the present tense, which knows no gender ──

const russianSelf: Readonly<Record<string, string>> = {
  suicide: 'покидает поле без единого касания',
  falling: 'забивает головой! В пол! В свой пол',
  lava: 'ныряет в лаву! Сальто! Вход без брызг',
  slime: 'берёт дистанцию вплавь и не доплывает',
  trigger_hurt: 'выбегает за пределы поля',
  grenade_splash: 'отдаёт пас себе. Гранатой',
  rocket_splash: 'берёт рекордную высоту! Посмертно',
  plasma_splash: 'обжигается на ровном месте',
  bfg_splash: 'не справляется с собственным ударом',
};
/**
 * The name is put in unchanged, so each phrase must end in a way that lets it stand in the
 * nominative, as after a verb or a colon.
 */
const russianKills: Readonly<Record<string, Kill>> = {
  gauntlet: ['снимается с турнира по частям. Пилит'],
  machinegun: ['не выдерживает темпа! Темп задаёт'],
  shotgun: ['пропускает в упор! Бьёт'],
  grenade: ['ловит мяч! Это не мяч! Подаёт'],
  grenade_splash: ['попадает в офсайд! Граната:'],
  rocket: ['пропускает в девятку! Ракета:'],
  rocket_splash: ['уходит, уходит… не уходит! Достаёт'],
  lightning: ['под напряжением, как и весь стадион! Ток даёт'],
  railgun: ['пропускает с центра поля! КАКОЙ УДАР! Это'],
  plasma: ['горит на глазах у трибун! Поджигает'],
  plasma_splash: ['подгорает у бровки. Жарит'],
  bfg: ['вылетает вместе с воротами! Пробивает'],
  bfg_splash: ['не успевает уйти со стадиона! Гремит'],
  telefrag: ['уходит на замену! На поле выходит'],
  lava: ['летит в лаву после силового приёма! Толкает'],
  slime: ['летит в слизь после силового приёма! Толкает'],
  falling: ['вылетает за борт! Приём проводит'],
  trigger_hurt: ['оказывается вне игры! Вытесняет'],
};

/**
 * Takes no gender, unlike its English counterpart, and puts nothing after the killer's name.
 */
export function obituaryInRussian(victim: string, attacker: string | undefined, mod: string): string {
  if (!attacker || attacker === victim) return `${victim} ${russianSelf[mod] ?? 'сходит с дистанции'}.`;
  const [phrase] = russianKills[mod] ?? ['выбывает! На счету'];
  return `${victim} ${phrase} ${attacker}`;
}
