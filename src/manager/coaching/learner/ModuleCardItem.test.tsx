import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { ModuleCardItem } from './ModuleCardItem';

it.each([
  ['<p>Stay calm.</p><ul><li>Look up</li></ul>', 'Stay calm. • Look up'],
  ['Wind < 15 m/s', 'Wind < 15 m/s'],
])('shows the description %s as plain words', (description, words) => {
  render(
    <ModuleCardItem
      moduleData={{ moduleId: 1, moduleInfo: { moduleId: 1, name: 'Ladders', description } } as any}
      navigation={fakeNavigation()}
      isFromCoachingHistory
      onOpen={() => {}}
    />,
  );
  expect(screen.getByText(words)).toBeTruthy();
});
