import Module from 'node:module';
import { act, cleanup, configure, getConfig } from '@testing-library/react';
import { afterEach, beforeEach, vi } from 'vitest';
import { english } from '../src/core/languages/en';
import { firstTexts } from '../src/core/languages/en/firstTexts';
import { provideSqlDriver } from '../src/platform/sql';
import { openNodeDatabase } from './nodeSqlDriver';

// Packages in CommonJS load react-native past the aliases: give them react-native-web, too.
const modules = Module as unknown as { _resolveFilename: (name: string, ...rest: unknown[]) => string };
const resolveFilename = modules._resolveFilename;
modules._resolveFilename = (name, ...rest) =>
  resolveFilename(name === 'react-native' ? 'react-native-web' : name, ...rest);

provideSqlDriver(openNodeDatabase);

// In the app, most texts load with the home screen. Tests show other screens without it.
Object.assign(firstTexts, english);

// A busy machine may take its time to load a screen.
const patience = process.env.IS_BUSY ? 20_000 : 5_000;
const { waitFor } = vi;
vi.waitFor = (callback, options) =>
  waitFor(callback, typeof options === 'number' ? options : { timeout: patience, ...options });

const { asyncWrapper } = getConfig();
configure({
  asyncUtilTimeout: patience,
  // A view can be found before its effects have run: until then, nobody listens to what a test presses.
  asyncWrapper: async (wait) => {
    const found = await asyncWrapper(wait);
    await act(async () => {});
    return found;
  },
});

// Not after each test: screens that a test has closed may still be writing. Tests in Node have no window.
beforeEach(() => globalThis.window?.localStorage.clear());
afterEach(cleanup);
