import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { findChromium } from './tools/browser.mjs';

// Pages are drawn without a GPU, which is six times cheaper here; WebGL still works.
const graphics = ['--disable-gpu', '--enable-unsafe-swiftshader', '--autoplay-policy=no-user-gesture-required'];

export default defineConfig({
  test: {
    projects: [
      {
        // Rules and parts of the page, inside a real browser.
        root: new URL('./app/', import.meta.url).pathname,
        cacheDir: process.env.ORVANE_CACHE,
        server: { fs: { allow: ['..'] } },
        test: {
          name: 'page',
          include: ['js/**/*.test.ts'],
          setupFiles: ['js/testing/setup.ts'],
          testTimeout: 60_000,
          hookTimeout: 180_000,
          expect: { poll: { timeout: 40_000 } },
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({ launchOptions: { executablePath: findChromium(), args: graphics } }),
            instances: [{ browser: 'chromium', viewport: { width: 1024, height: 768 } }],
          },
        },
      },
      {
        // The host, the tools and journeys through the built system.
        test: {
          name: 'system',
          include: ['test/**/*.test.ts', 'app/host/**/*.test.ts', 'tools/**/*.test.ts'],
          testTimeout: 60_000,
          hookTimeout: 60_000,
        },
      },
    ],
  },
});
