/** What a hit there does besides the damage, until the end of the fight. */
export type Injury = 'dazed' | 'blind' | 'weak' | 'lame' | 'clean';

export interface AimedTarget {
  /** Names by the creature's type; a creature without such a part has none. */
  names: { scorpion?: string; dummy?: string; other?: string };
  /** Taken off the chance to hit, and added to the chance of a critical hit, in per cent. */
  penalty: number;
  critical: number;
  injury?: Injury;
  effect: string;
}

export const TARGEX_TARGETS: Readonly<Record<string, AimedTarget>> = {
  body: {
    names: { scorpion: 'Панцирь', dummy: 'Корпус', other: 'Туловище' },
    penalty: 0,
    critical: 0,
    effect: 'больно',
  },
  legs: {
    names: { scorpion: 'Лапы', dummy: 'Колёса', other: 'Ноги' },
    penalty: 12,
    critical: 3,
    injury: 'lame',
    effect: 'ходит вдвое медленнее',
  },
  arms: {
    names: { scorpion: 'Клешни', dummy: 'Манипулятор', other: 'Рука с клинком' },
    penalty: 20,
    critical: 5,
    injury: 'weak',
    effect: 'бьёт вполсилы',
  },
  sting: { names: { scorpion: 'Жало' }, penalty: 26, critical: 8, injury: 'clean', effect: 'больше не отравит' },
  head: {
    names: { dummy: 'Блок памяти', other: 'Голова' },
    penalty: 30,
    critical: 20,
    injury: 'dazed',
    effect: 'пропустит ход',
  },
  eyes: {
    names: { scorpion: 'Глаза', dummy: 'Фотоэлемент', other: 'Глаза' },
    penalty: 38,
    critical: 25,
    injury: 'blind',
    effect: 'почти не попадает',
  },
};

export const targetName = ({ names }: AimedTarget, type: string): string | undefined =>
  names[type as keyof typeof names] ?? (type in { scorpion: 1, dummy: 1 } ? undefined : names.other);
