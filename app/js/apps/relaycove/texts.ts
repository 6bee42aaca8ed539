/*
 * Registers the captions of the chat window when the module is loaded, under the keys that the
 * window passes to t.
 */
import { addTexts } from '../../shell/texts.ts';

// In each pair Russian comes first and English second. Keep the three separate dots in
// 'relaycove.join': askChannel removes exactly that string to make the title of its dialog.
addTexts({
  'app.relaycove': ['Relaycove32', 'Relaycove32'],
  'relaycove.connect': ['Подключиться', 'Connect'],
  'relaycove.disconnect': ['Отключиться', 'Disconnect'],
  'relaycove.join': ['Войти на канал...', 'Join Channel...'],
  'relaycove.joinText': ['Имя канала:', 'Channel name:'],
  'relaycove.list': ['Каналы', 'Channels'],
  'relaycove.leave': ['Покинуть канал', 'Leave Channel'],
  'relaycove.joke': ['Анекдот', 'Joke'],
  'relaycove.whois': ['Кто это?', 'Whois'],
  'relaycove.private': ['Поговорить наедине', 'Private Talk'],
  'relaycove.mention': ['Обратиться', 'Address'],
  'relaycove.options': ['Настройка', 'Options'],
  'relaycove.server': ['Сервер:', 'Server:'],
  'relaycove.nick': ['Ник:', 'Nick:'],
  'relaycove.commands': ['Команды', 'Commands'],
  'relaycove.chat': ['Чат', 'Chat'],
  'relaycove.clear': ['Очистить окно', 'Clear Window'],
  'relaycove.saveLog': ['Сохранить протокол...', 'Save Log...'],
  'relaycove.noLine': [
    'Нет соединения с провайдером. Сначала дозвонитесь.',
    'There is no connection to a provider. Dial first.',
  ],
});
