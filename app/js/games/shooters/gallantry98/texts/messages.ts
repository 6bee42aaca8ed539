import type { Text } from '../rules/records.ts';

/** What the mission says on the screen, by its key. */
export const messages = {
  targetDown: ['Цель уничтожена', 'Target destroyed'],
  tankDown: ['Танк подбит. Экипаж потрясён', 'Tank destroyed. The crew is shaken'],
  noCharges: ['Взрывчатки нет', 'No charges left'],
  planting: ['Ставлю заряд. Не дышу', 'Laying the charge. Not breathing'],
  working: ['Минуту…', 'One moment…'],
  planted: ['Заряд на месте', 'The charge is in place'],
  timed: ['Заряд тикает. Уходите', 'The charge is ticking. Leave'],
  escort: ['Агент идёт за вами', 'The agent is following you'],
  freed: ['Свободен. Он знает, куда бежать', 'Free. He knows where to run'],
  showPapers: ['Возьмите документы в руку: клавиша 5', 'Take the papers in your hand: key 5'],
  papersShown: ['Печать настоящая. Почти', 'The stamp is genuine. Almost'],
  inspect: ['Проверка документов. Подойдите и предъявите', 'Inspection. Go to him and show your papers'],
  blown: ['Вас раскрыли', 'Your cover is blown'],
  disguised: [
    'Вы в чужой форме. Идите шагом (Shift), не целитесь и держите в руке документы (5)',
    'You wear their uniform. Walk (Shift), do not aim, and keep the papers in your hand (5)',
  ],
  alarm: ['Тревога!', 'Alarm!'],
  calm: ['Сирена смолкла. Они решили, что это ветер', 'The siren is quiet. They put it down to the wind'],
  runner: ['Кто-то бежит к сирене!', 'Somebody is running for the siren!'],
  cut: ['Сирена больше никому не помешает', 'That siren will disturb nobody now'],
  locked: ['Заперто', 'Locked'],
  unlocked: ['Открыто', 'Unlocked'],
  needs: ['Чего-то не хватает', 'Something is missing'],
  fed: ['Колбаса принята. Пост сдан', 'Sausage accepted. The post is yours'],
  struck: ['Он поспит', 'He will sleep'],
  saved: ['Ушёл лесом. Живой', 'He got away. Alive'],
  agentDead: ['Агент погиб', 'The agent is dead'],
  prisonerDead: ['Спасать больше некого', 'There is nobody left to save'],
  objective: ['Задача выполнена', 'Objective complete'],
  failed: ['Задача провалена', 'Objective failed'],
  dishonor: ['Он был безоружен. Это запишут', 'He was unarmed. That goes on record'],
} as const satisfies Record<string, Text>;

export type MessageKey = keyof typeof messages;
