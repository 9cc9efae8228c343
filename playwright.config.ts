import { defineConfig } from '@playwright/test';
import { findBrowser } from './scripts/findBrowser.mjs';

export default defineConfig({
  testDir: 'e2e',
  outputDir: 'test-results',
  fullyParallel: true,
  workers: '75%',
  // Limits, not waits: a busy or slow machine takes its time.
  timeout: 180_000,
  expect: { timeout: process.env.IS_BUSY ? 30_000 : 10_000 },
  reporter: [['list']],
  use: {
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 3,
    hasTouch: true,
    locale: 'en-GB',
    // Recording a trace slows a test down. Elsewhere, a failed test can be run again alone, with `--trace on`.
    trace: process.env.CI ? 'on-first-retry' : 'off',
    launchOptions: { executablePath: findBrowser() },
  },
});
