/*
 * Registers the chat program's wording in two languages under keys that other modules look up, so
 * no code here runs beyond the one call and the module is imported for that effect. Each key maps
 * to a pair, Russian first and English second. Numbers in braces are places for values given at
 * lookup, and they have to agree between both halves of a pair. The halves need not be literal
 * translations: the help for an empty window suggests the channel #noch in Russian and #porch in
 * English.
 */
import { addTexts } from '#shell/texts.ts';

// The meaning of a placeholder belongs to its key: in relaycove.hello {0} is the server and {1}
// the person, while in relaycove.greeting {0} is the person and {1} the place, so Ann and #porch
// give "Hi, Ann! Welcome to #porch!". The long texts are template strings, so their line breaks
// and spaces are part of the text; indenting them with the code would shift the output and the
// columns of the help. Command words such as /join stay the same in both languages.
addTexts({
  'app.relaycove': ['Relaycove32', 'Relaycove32'],
  'relaycove.offline': [
    'Not connected (нажмите «Подключиться» или выберите сервер)',
    'Not connected (press "Connect" or choose a server)',
  ],
  'relaycove.textColour': ['Ctrl+K Цвет текста:', 'Ctrl+K Text color:'],
  'relaycove.topic': [
    'Канал {0} в сети Birchnet (1998) — добро пожаловать!',
    'Channel {0} on Birchnet (1998), welcome!',
  ],
  'relaycove.greeting': ['Привет, {0}! Добро пожаловать на {1}!', 'Hi, {0}! Welcome to {1}!'],
  'relaycove.jokeNumber': ['[Анекдот №{0}]', '[Joke No. {0}]'],
  'relaycove.hello': [
    `*** Relaycove32 v5.41. Наберите /help, и станет понятнее
*** Connecting to {0} (6667)...
*** Connected. Добро пожаловать в сеть Birchnet, {1}!
- Сообщение дня: берёза у сервера жива, мы её поливаем.
- На сервере 47 человек, 6 каналов, 1 кот (невидимый режим).
- Большими буквами не писать. Мы и так вас видим.`,
    `*** Relaycove32 v5.41. Type /help if you are lost
*** Connecting to {0} (6667)...
*** Connected. Welcome to the Birchnet network, {1}!
- Message of the day: the birch by the server is alive, we water it.
- 47 people, 6 channels and 1 cat (invisible mode) on this server.
- Please do not shout. We can see you as you are. English is spoken on #porch.`,
  ],
  'relaycove.help': [
    `/join #канал  войти            /part  выйти
/nick имя  сменить ник         /me  сделать что-нибудь вслух
/msg ник текст  наедине        /whois ник  кто это
/joke  анекдот                 /list  какие есть каналы
/clear  очистить окно          Tab  дописать ник
/quit  отключиться`,
    `/join #channel  go there       /part  leave
/nick name  change your nick   /me  do something aloud
/msg nick text  in private     /whois nick  who is it
/joke  tells one               /list  shows the channels
/clear  clears the window      Tab  completes a nick
/quit  disconnect`,
  ],
  'relaycove.nobody': [
    '*** Здесь никого нет, кроме сервера. Войдите на канал: /join #noch',
    '*** There is nobody here but the server. Join a channel: /join #porch',
  ],
  'relaycove.unknown': ['*** {0}: неизвестная команда. Есть /help', '*** {0}: unknown command. There is /help'],
  'relaycove.alone': [
    '*** Разговор с {0}. Здесь вас слышит только собеседник (и SysOp_98, но ему всё равно)',
    '*** Talking to {0}. Nobody else can hear you (SysOp_98 can, but does not mind)',
  ],
  'relaycove.left': ['*** {0} отошёл и оставил окно открытым', '*** {0} has gone and left the window open'],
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
  'relaycove.clear': ['Очистить окно', 'Clear Window'],
  'relaycove.saveLog': ['Сохранить протокол...', 'Save Log...'],
  'relaycove.noLine': [
    'Нет соединения с провайдером. Сначала дозвонитесь.',
    'There is no connection to a provider. Dial first.',
  ],
});
