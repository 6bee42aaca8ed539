import type { Text } from '../rules/records.ts';

/** What the mission says on the screen, by its key. */
export const messages = {
  targetDown: ['Цель уничтожена', 'Target destroyed'],
  tankDown: ['Танк подбит', 'The tank is out'],
  noCharges: ['Взрывчатки нет', 'No charges left'],
  planting: ['Ставлю заряд…', 'Laying the charge…'],
  working: ['Минуту…', 'One moment…'],
  planted: ['Заряд на месте', 'The charge is in place'],
  timed: ['Заряд тикает. Уходите', 'The charge is ticking. Leave'],
  escort: ['Агент идёт за вами', 'The agent is following you'],
  freed: ['Свободен. Он знает, куда бежать', 'Free. He knows where to run'],
  showPapers: ['Возьмите документы в руку: клавиша 5', 'Take the papers in your hand: key 5'],
  papersShown: ['Он смотрит на печать. Долго', 'He looks at the stamp. For a long time'],
  inspect: ['Проверка документов. Подойдите и предъявите', 'Inspection. Go to him and show your papers'],
  blown: ['Вас раскрыли', 'Your cover is blown'],
  disguised: [
    'Вы в чужой форме. Идите шагом (Shift), не целитесь и держите в руке документы (5)',
    'You wear their uniform. Walk (Shift), do not aim, and keep the papers in your hand (5)',
  ],
  alarm: ['Тревога!', 'Alarm!'],
  lull: ['Сирена смолкла, но вас ещё видят', 'The siren has stopped, but they still see you'],
  calm: ['Сирена смолкла. Вас потеряли', 'The siren has stopped. They have lost you'],
  runner: ['Кто-то бежит к сирене!', 'Somebody is running for the siren!'],
  cut: ['Провод перерезан. Эта сирена молчит', 'The wire is cut. This siren is silent'],
  locked: ['Заперто', 'Locked'],
  unlocked: ['Открыто', 'Unlocked'],
  needs: ['Чего-то не хватает', 'Something is missing'],
  fed: ['Пёс взял. Он вас не тронет', 'He took it. He will leave you alone'],
  struck: ['Он жив. Очнётся к утру', 'He is alive. He will wake by morning'],
  saved: ['Ушёл лесом. Живой', 'Gone through the wood. Alive'],
  agentDead: ['Агент погиб', 'The agent is dead'],
  prisonerDead: ['Спасать больше некого', 'There is nobody left to save'],
  objective: ['Задача выполнена', 'Objective complete'],
  failed: ['Задача провалена', 'Objective failed'],
  dishonor: ['Он был безоружен', 'He was unarmed'],
} as const satisfies Record<string, Text>;

export type MessageKey = keyof typeof messages;
