import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { LearnerModule } from '../../models/module/LearnerModule';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { SkillDetailedView } from './SkillDetailedView';

const server = fakeServer();

it('lists modules under their partner, and all others under their own type', async () => {
  signInWith({}, { isSPOCClient: () => false, getSPOCURL: () => '' });
  server.answer('getSkillDetailsById/5', { skill: { skillId: 5, name: 'Knots' }, enrolledLearnerCount: 2 });
  const [SELFPACED, LIVE, MOOC] = [1, 2, 3];
  const kinds = [{ moduleType: LIVE }, { moduleType: SELFPACED }, { moduleType: LIVE }];
  const ofPartner = { moduleType: MOOC, moocCourseProviderName: 'edX' };
  server.answer(
    'getSkillDetailsSummaryForExplore/5',
    [...kinds, ofPartner].map((record, index) => ({
      moduleId: index + 1,
      name: `Module ${index}`,
      ...record,
    })),
  );
  const route: any = { params: { skill: { skillId: 5 } } };
  render(<SkillDetailedView navigation={fakeNavigation() as any} route={route} />);
  await screen.findByText('Module 0');
  const titles = screen.getAllByRole('heading').map(({ textContent }) => textContent);
  const nameOf = (type: number) =>
    LearnerModule.getModuleTypesAndNames().find(({ moduleType }) => moduleType === type)?.pluralTypeName;
  expect(titles.slice(-3)).toEqual([nameOf(LIVE), nameOf(SELFPACED), 'edX']);
});
