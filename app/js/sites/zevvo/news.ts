import type { TextPair } from '#shell/texts.ts';

/** News of the site by the three who run it, the newest first. */
export const news: readonly (readonly [date: string, title: TextPair, text: TextPair])[] = [
  [
    '18.12.1999',
    ['Куда слать кассеты', 'Where to send tapes'],
    [
      'Видео принимаем почтой: VHS, Hi8, в крайнем случае на словах. Обратный адрес пишите печатными буквами. Кассеты вернём. Варенье, которое приложил Павел из Твери, не вернём, спасибо, очень вкусное.',
      'We take videos by post: VHS, Hi8, or, if it must be, by word of mouth. Write your address in capitals. Tapes will be returned. The jam that Pavel from Tver put in will not: thank you, it was delicious.',
    ],
  ],
  [
    '27.11.1999',
    ['Сервер переехал', 'The server has moved'],
    [
      'С пола на полку. Теперь его не задевают пылесосом, и ролики больше не останавливаются по четвергам.',
      'From the floor to the shelf. The vacuum cleaner does not bump into it any more, and videos no longer stop on Thursdays.',
    ],
  ],
  [
    '06.11.1999',
    ['Мы открылись!', 'We are open!'],
    [
      'На Zevvo одно видео, и оно про слонов. Если у вас есть камера и терпеливый друг, следующее видео будет вашим.',
      'There is one video on Zevvo, and it is about elephants. If you have a camera and a patient friend, the next one will be yours.',
    ],
  ],
];
