import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { findUnseenChromium, unseen } from './tools/browser.mjs';

/** What hangs must end some day; how fast the machine is proves nothing. */
const patience = 900_000;

export default defineConfig({
  test: {
    browser: { connectTimeout: 300_000 }, // Of all projects: a busy machine takes long to open the first pages.
    projects: [
      {
        // Rules and parts of the page, inside a real browser.
        root: new URL('./app/', import.meta.url).pathname,
        cacheDir: process.env.ORVANE_CACHE,
        server: {
          fs: { allow: ['..'] },
          headers: { 'Cache-Control': 'max-age=3600' }, // Each file of tests asks for hundreds of modules anew.
        },
        test: {
          name: 'page',
          include: ['js/**/*.test.ts'],
          setupFiles: ['js/testing/setup.ts'],
          testTimeout: patience,
          hookTimeout: patience,
          expect: { poll: { timeout: patience } },
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({ launchOptions: { executablePath: findUnseenChromium(), args: unseen } }),
            instances: [{ browser: 'chromium', viewport: { width: 1024, height: 768 } }],
          },
        },
      },
      {
        // The host, the tools and journeys through the built system.
        test: {
          name: 'system',
          include: ['test/**/*.test.ts', 'app/host/**/*.test.ts', 'tools/**/*.test.ts'],
          testTimeout: patience,
          hookTimeout: patience,
          expect: { poll: { timeout: patience } },
        },
      },
    ],
  },
});
