import Module from 'node:module';
import { cleanup, configure } from '@testing-library/react';
import { afterEach } from 'vitest';
import { english } from '../src/core/languages/en';
import { firstTexts } from '../src/core/languages/en/firstTexts';
import { provideSqlDriver } from '../src/platform/sql';
import { openNodeDatabase } from './nodeSqlDriver';

// Packages in CommonJS ask for react-native themselves, past the aliases.
const modules = Module as unknown as { _resolveFilename: (name: string, ...rest: unknown[]) => string };
const resolveFilename = modules._resolveFilename;
modules._resolveFilename = (name, ...rest) =>
  resolveFilename(name === 'react-native' ? 'react-native-web' : name, ...rest);

provideSqlDriver(openNodeDatabase);

// Tests show any screen without the home, which brings the texts.
Object.assign(firstTexts, english);

// A busy machine may take its time to load a screen.
configure({ asyncUtilTimeout: 20_000 });

afterEach(cleanup);
