import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeStack } from '../../../test/fakeStack';
import { ExplorableSkill } from '../ExplorableSkill';
import { SkillLevelDialog } from './SkillLevelDialog';

it('goes on with the same skill after another screen has covered it', async () => {
  const { navigation } = fakeStack('ExploreSkillListView');
  const skills = ['Climbing', 'Sailing'].map((name, skillId) => new ExplorableSkill({ skillId, name }));
  render(
    <NavigationContext value={navigation}>
      <SkillLevelDialog isOpen skills={skills} onClose={vi.fn()} onConfirm={vi.fn()} />
    </NavigationContext>,
  );
  fireEvent.click(await screen.findByTestId('skill-level-next'));
  act(() => navigation.push('ExploreSkillListView'));
  await waitFor(() => expect(screen.queryByText('2. Sailing')).toBeNull());
  act(() => navigation.popToTop());
  await screen.findByText('2. Sailing');
});
