export type FilterMode = 'gentle' | 'normal' | 'strong';
export const filters: Readonly<Record<FilterMode, { name: string; turns: number }>> = {
  gentle: { name: 'тихий (губка)', turns: 2 },
  normal: { name: 'обычный внутренний', turns: 4 },
  strong: { name: 'внешний, с характером', turns: 6 },
};

export type PetType = 'cat' | 'dog' | 'hamster';
/** Energy needs on top of those of a sleeping animal, by its day. */
export const pets: Readonly<Record<PetType, { name: string; factors: Readonly<Record<Activity, number>> }>> = {
  cat: { name: 'Кот', factors: { sofa: 1, home: 1.2, yard: 1.4 } },
  dog: { name: 'Собака', factors: { sofa: 1.3, home: 1.6, yard: 2 } },
  hamster: { name: 'Хомяк', factors: { sofa: 1.2, home: 1.6, yard: 2.2 } },
};
export type Activity = 'sofa' | 'home' | 'yard';
export const activities: Readonly<Record<Activity, string>> = {
  sofa: 'лежит',
  home: 'ходит и роняет',
  yard: 'носится',
};

export interface Tank {
  liters: number;
  celsius: number;
  filter: FilterMode;
}

/** What such a tank needs, and who can live in it. */
export function tankAdvice({ liters, celsius, filter }: Tank) {
  const { turns } = filters[filter];
  const guppies = Math.floor((liters * 0.85) / (turns > 3 ? 4 : 6)); // The ground and the stones take their share.
  const who =
    celsius < 18
      ? 'Холодно. Тут согласны жить золотые рыбки и моржи.'
      : celsius <= 21
        ? 'Прохладно. Подойдут золотые рыбки, данио и свитер.'
        : celsius <= 27
          ? 'Хорошо. Гуппи, неоны и сомики уже пакуют вещи.'
          : celsius <= 31
            ? 'Тепло. Дискусы довольны, остальным душно.'
            : 'Это уже уха. Срочно остудите воду, по градусу в час.';
  return {
    guppies: celsius >= 20 && celsius <= 29 ? guppies : 0,
    heater: celsius > 20 ? Math.max(25, Math.ceil((liters * (celsius > 26 ? 1.2 : 0.8)) / 25) * 25) : 0,
    flow: Math.round(liters * turns),
    change: Math.round(liters * 0.25),
    who,
  };
}

/** Kilocalories and grams of dry food a day; the need of a resting animal grows slower than its weight. */
export function dailyFood(pet: PetType, kilos: number, activity: Activity): { kcal: number; grams: number } {
  const kcal = 70 * kilos ** 0.75 * pets[pet].factors[activity];
  return { kcal: Math.round(kcal), grams: Math.max(1, Math.round((kcal / 360) * 100)) };
}
