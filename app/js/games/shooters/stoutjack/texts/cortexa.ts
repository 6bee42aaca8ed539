import type { Text } from '../rules/records.ts';

/** What Cortexa, the dig's catalogue machine, has to say. She is usually late. */
export const cortexa: Readonly<Record<string, Text>> = {
  hello: ['Кортекса, каталожная машина. Я в вашем поясе. Дышите, пожалуйста, реже.', 'Cortexa, catalogue machine. I am in your belt. Please breathe less often.'], // biome-ignore format: one message
  invitation: ['Перевела надпись на воротах: «Приходите все». Надеюсь, это оборот речи.', 'I have translated the gate: “Come, everybody.” I hope that is a figure of speech.'], // biome-ignore format: one message
  one: ['Внимание: к вам бежит гость. А, уже не бежит.', 'Attention: a guest is running at you. Ah. Was.'],
  behind: ['Кстати, они приходят и сзади.', 'By the way, they also come from behind.'],
  second: ['На складе числится второй револьвер. Он лежит перед вами.', 'Our records list a second revolver. It lies in front of you.'], // biome-ignore format: one message
  quiet: ['Статуя цела. Я спрашиваю только о статуе.', 'The statue is intact. The statue is all I asked about.'],
  ended: ['Гостей было больше, чем стульев. Намного.', 'There were more guests than chairs. By far.'],
};
