/**
 * Scores a program by its behaviour, for the examination page of the site. A Behaviour is a set of
 * yes-or-no signs; judge adds up the weights that symptoms gives to the signs that are set, caps
 * the sum and turns it into a diagnosis with one finding per sign. The sample tubes are ready-made
 * Behaviours. No state is kept between calls, so the same signs give the same verdict.
 */
export interface Behaviour {
  ring0: boolean;
  biosPort: boolean;
  normalDot: boolean;
  wsockHook: boolean;
  polyXor: boolean;
}

interface Symptom {
  label: string;
  /** Out of a hundred; from thirty on the pig squeals. */
  weight: number;
  finding: string;
}

export const symptoms: Readonly<Record<keyof Behaviour, Symptom>> = {
  ring0: {
    label: 'переходит в нулевое кольцо',
    weight: 25,
    finding: 'Ушёл в ядро без разрешения хозяина. Здоровая программа туда не просится, там скучно.',
  },
  biosPort: {
    label: 'пишет в порты микросхемы BIOS',
    weight: 40,
    finding: 'Тянется к микросхеме BIOS. Единственная мирная причина это делать лежит на сайте изготовителя платы.',
  },
  normalDot: {
    label: 'меняет общий шаблон текстового редактора',
    weight: 30,
    finding: 'Поселился в общем шаблоне. Теперь каждый новый документ рождается уже больным.',
  },
  wsockHook: {
    label: 'подслушивает сетевую библиотеку',
    weight: 20,
    finding: 'Стоит между вами и Сетью и всё записывает. Спросили зачем. Не ответил.',
  },
  polyXor: {
    label: 'расшифровывает сам себя, каждый раз по-новому',
    weight: 15,
    finding: 'Переодевается при каждом запуске. Честному человеку одного костюма хватает на год.',
  },
};

export interface Verdict {
  score: number;
  diagnosis: string;
  findings: string[];
}

/** From this score on, the pig wakes up. */
export const alarmScore = 30;

/**
 * Runs from the highest threshold down, because judge takes the first row the score reaches; in
 * rising order the row from 0 would win every time.
 */
const diagnoses: readonly (readonly [from: number, text: string])[] = [
  [75, 'Особо опасен. Выдернуть сетевой шнур, потом читать дальше.'],
  [50, 'Вирус. Сомнений нет даже у стажёра.'],
  [alarmScore, 'Очень похоже на вирус. Марфа проснулась.'],
  [1, 'Ведёт себя странно, но странных много. Понаблюдать.'],
  [0, 'Здоров. Выписать.'],
];

export function judge(behaviour: Behaviour): Verdict {
  // Walks the symptoms table rather than the argument, so findings come out in the table's order
  // and other fields of the input are ignored.
  const seen = (Object.keys(symptoms) as (keyof Behaviour)[]).filter((name) => behaviour[name]);
  // The five weights add up to 130, hence the cap. ring0 with biosPort gives 25 + 40 = 65, which
  // lands in the row from 50.
  const score = Math.min(
    100,
    seen.reduce((sum, name) => sum + symptoms[name].weight, 0),
  );
  return {
    score,
    diagnosis: diagnoses.find(([from]) => score >= from)?.[1] ?? '',
    findings: seen.map((name) => symptoms[name].finding),
  };
}

/**
 * The samples switch signs on in copies of this. The last sample uses this very object, so
 * changing one would change the other.
 */
const healthy: Behaviour = { ring0: false, biosPort: false, normalDot: false, wsockHook: false, polyXor: false };

export const heuristicSamples: readonly { id: string; name: string; flags: Behaviour }[] = [
  { id: 'sample_tarvik', name: 'Тарвик, пробирка 4', flags: { ...healthy, ring0: true, biosPort: true } },
  { id: 'sample_podpis', name: 'Podpis, из треста', flags: { ...healthy, normalDot: true } },
  { id: 'sample_tonga', name: 'Tonga, снят с трубки', flags: { ...healthy, wsockHook: true } },
  { id: 'sample_ashfall', name: 'Ashfall, осадок', flags: { ...healthy, ring0: true, polyXor: true } },
  { id: 'sample_clean', name: 'Калькулятор, доброволец', flags: healthy },
];
