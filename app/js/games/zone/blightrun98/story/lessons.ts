import type { Text } from '../rules/records.ts';

/** What somebody says by radio when one first comes to a place: a hint at the right moment, and only once. */
export const lessons: Readonly<Record<string, { from?: Text; text: Text }>> = {
  z_kettle: { text: ['Слышишь, гудит? Болт в руку ({bolt}), бросай вперёд. Треснуло: досчитай до трёх и проходи, там секунда.', 'Hear it hum? Take a bolt ({bolt}) and throw it ahead. After the crack count to three and go; you have a second.'] }, // biome-ignore format: a lesson
  z_button: { text: ['Детектор пищит на беду, а артефакт гудит сам. Остановись, послушай, с какой стороны. Пыль ползёт, не ходи за ней.', 'The detector beeps at trouble; an artifact hums by itself. Stand still and listen for its side. If dust moves, do not follow it.'] }, // biome-ignore format: a lesson
  z_dogs: { from: ['Мельник', 'The Miller'], text: ['Одна собака не бывает одна! Спиной к стене, и пяться. Колбаса есть? Кинь, они люди простые.', 'One dog is never one dog! Back to a wall, and retreat. Any sausage? Throw it; they are simple folk.'] }, // biome-ignore format: a lesson
  z_depot: { from: ['Шпала', 'Sleeper'], text: ['Стой тут. Ворота одни, дырок в заборе две, крыша у гаража плоская. Думай.', 'Stop here. One gate, two holes in the fence, and the garage has a flat roof. Think.'] }, // biome-ignore format: a lesson
  z_ford: { from: ['Кеша Полтора', 'Kesha One-and-a-Half'], text: ['Камни у запруды скользкие, и в воде гудит. Болты взял? Я бы не пошёл. Я и не ходил.', 'The stones at the weir are slippery, and something hums in the water. Got bolts? I would not go. I never did.'] }, // biome-ignore format: a lesson
  z_bog: { from: ['Пост № 4', 'Post No. 4'], text: ['Увидишь на болоте асфальт два на два, не вставай. Он вежливый, но кнопки «вниз» у него нет.', 'If you see a square of asphalt in the bog, do not step on it. It is polite, but it has no button for down.'] }, // biome-ignore format: a lesson
  z_farm: { from: ['Мурашкин', 'Murashkin'], text: ['На ферме кабаны. Топнул, значит сейчас побежит. Шаг вбок, и он поговорит со стеной.', 'There are boars at the farm. When one stamps, it is about to run. Step aside and let it talk to the wall.'] }, // biome-ignore format: a lesson
  z_echo: { from: ['Устав', 'Ustav'], text: ['Овраг будет спрашивать, один ли ты. Не отвечай. Он потом всем рассказывает.', 'The ravine will ask whether you are alone. Do not answer; it tells everybody.'] }, // biome-ignore format: a lesson
  z_post: { from: ['Устав', 'Ustav'], text: ['Почтальон идёт, пока не смотришь. Моргай по очереди.', 'The Postman walks while you are not looking. Blink one eye at a time.'] }, // biome-ignore format: a lesson
};
