// @vitest-environment node
import { fork } from 'node:child_process';
import { mkdtempSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, it, onTestFinished, vi } from 'vitest';
import { restartOnChange } from './restartOnChange.mjs';

it('restarts each time that an editor replaces the file by a new one', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'restart-'));
  const program = join(folder, 'program.ts');
  const save = (text: string) => {
    writeFileSync(`${program}~`, `process.send?.('${text}'); setInterval(() => {}, 1000);`);
    renameSync(`${program}~`, program);
  };
  const heard: unknown[] = [];
  save('first');
  const running = restartOnChange(
    () => fork(program, { execArgv: [] }).on('message', (text) => heard.push(text)),
    folder,
  );
  onTestFinished(() => {
    running.kill('SIGTERM');
    rmSync(folder, { recursive: true });
  });
  for (const text of ['first', 'second', 'third']) {
    if (text !== 'first') save(text);
    await vi.waitFor(() => expect(heard.at(-1)).toBe(text), 20_000);
  }
});
