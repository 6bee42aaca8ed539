/*
 * Creates the screensaver and publishes it on window upon registration.
 */
import { AppScreensaver } from './screensaver.ts';

export function register(): void {
  window.appScreensaver = new AppScreensaver();
}
