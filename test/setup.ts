import Module from 'node:module';
import { cleanup, configure } from '@testing-library/react';
import { afterEach } from 'vitest';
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
configure({ asyncUtilTimeout: process.env.IS_BUSY ? 20_000 : 5_000 });

afterEach(cleanup);
