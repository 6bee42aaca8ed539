import { ownValue } from '../../lib/records.ts';
import { writeText } from '../../lib/stored.ts';
import { wallpapers } from '../wallpapers/catalogue.ts';
import { getDisplaySettings, saveDisplaySettings } from './settings.ts';
import { type Theme, themes } from './themes.ts';

const storageKey = 'orvane_theme';

/** The themes of the desktop and the one in use. */
class AppThemes {
  readonly themes: Record<string, Theme> = themes;

  loadTheme(): string {
    try {
      return localStorage.getItem(storageKey) || 'classic';
    } catch {
      return 'classic';
    }
  }

  saveTheme(id: string): void {
    writeText(storageKey, id);
  }

  /**
   * Shows a theme; `isChosen` also makes it the one in use, so that it is there again after the next start. Answers
   * whether it did.
   */
  applyTheme(id: string, isChosen = false): boolean {
    const theme = ownValue(this.themes, id);
    if (!theme) return false;
    const changes = {
      themeId: id,
      bgColor: theme.bg,
      wallpaper: theme.wallpaper ?? 'none',
      themeGrad: theme.titleGrad,
      windowColor: '',
    };
    const dialogs = window.appDialogs;
    if (isChosen) {
      const kept = saveDisplaySettings(changes);
      if (!kept) return false;
      this.saveTheme(id);
      dialogs.applyDisplaySettings(kept);
    } else {
      dialogs.applyDisplaySettings({ ...getDisplaySettings(), ...changes });
    }
    return true;
  }

  /** What stands for a wallpaper where no picture is drawn. */
  getWallpaperGradient(id: string): string {
    if (/^(url\(|linear-gradient|radial-gradient)/.test(id)) return id;
    const colours = ownValue(wallpapers, id)?.colours;
    return colours ? `linear-gradient(${colours.join(', ')})` : 'none';
  }

  openThemeSelector(): void {
    window.appDialogs?.openDisplayProperties('appearance');
  }
}

export const appThemes = new AppThemes();

declare global {
  interface Window {
    appThemes: AppThemes;
  }
}
window.appThemes = appThemes;
