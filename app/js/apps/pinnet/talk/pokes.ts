/*
 * Holds the answers to being poked, which grow from two complaints into a sulk. The onPlay hooks
 * start and end the sulking, and an option's to field names the next node, so an apology in
 * sulkPoke leads to sulkOver, which lifts the mood.
 */
import { close, hubLink, type NodeTable } from './nodes.ts';

export const pokes: NodeTable = {
  poke3: { text: 'Щекотно! Я гнутый, но не резиновый.', mood: '😂', options: [hubLink, close('Больше не буду')] },
  poke5: {
    text: 'Пятый тычок подряд. Скрепки разгибают от скуки, я знаю это из первых рук. Может, лучше поговорим?',
    mood: '😬',
    options: [hubLink, { text: '• Развлеките меня', to: 'fun' }],
  },
  pokeSulk: {
    text: 'Всё. Отворачиваюсь. Можете читать мою спину, там ничего не написано.',
    mood: '😒',
    onPlay: (talk) => talk.sulk(),
  },
  sulkPoke: {
    text: 'Меня нет. Это обои.',
    mood: '😒',
    options: [{ text: '• Простите меня, пожалуйста', to: 'sulkOver', affinity: 1 }, close('Красивые обои')],
  },
  sulkOver: {
    text: 'Ладно. Я и сам соскучился, на стене смотреть не на что.',
    mood: '😊',
    onPlay: (talk) => talk.stopSulking(),
    options: [hubLink, close('Мир')],
  },
};
