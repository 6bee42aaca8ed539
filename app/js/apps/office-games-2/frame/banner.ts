export { centred, drawBanner, type Message, uiFont } from '../../../shell/game-message.ts';
