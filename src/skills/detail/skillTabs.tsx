import type { ReactNode } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { ShareTypes } from '../../models/buzz/buzzTypes';
import { BuzzTypes } from '../../models/buzz/postTypes';
import { ExploreTabNewSearchView } from '../../search/ExploreTabNewSearchView';
import { ModuleExplorationView } from '../../search/ModuleExplorationView';
import { Feed } from '../../social/Feed';
import type { AppTabItem } from '../../ui/tabs/AppTab';
import type { ExplorableSkill } from '../ExplorableSkill';
import { SkillInfo, type SkillInfoProps } from './SkillInfo';

/** Fixed numbers: a tab keeps its own even if the organisation hides others. */
export const SkillTab = { INFO: 0, BUZZ: 1, EXPLORE: 2 } as const;

export const hasExploreTab = () =>
  AppHelper.isExploreAvailable() && !ApplicationSettingsHelper.tabsConfigInASkill.explore.hide;

const hasBuzzTab = () =>
  AppHelper.isBuzzAvailable() && !ApplicationSettingsHelper.tabsConfigInASkill.buzz.hide;

interface SkillTabsOptions extends Omit<SkillInfoProps, 'skillId' | 'skillDescription'> {
  skill: ExplorableSkill;
  setAddBuzzButton: (renderer: () => ReactNode) => void;
  scrollToTop: () => void;
}

/** The tabs of a skill's page, with the titles that the organisation chose and without those it hides. */
export function skillTabs({
  skill,
  setAddBuzzButton,
  scrollToTop,
  ...reports
}: SkillTabsOptions): AppTabItem[] {
  const { info, buzz, explore } = ApplicationSettingsHelper.tabsConfigInASkill;
  const { skillId, name, description } = skill;
  const { navigation, setFilterRef, setFilterCount, showFilter } = reports;
  const tabs: AppTabItem[] = [
    {
      index: SkillTab.INFO,
      text: info.title,
      toRender: <SkillInfo {...reports} skillId={skillId} skillDescription={description} />,
    },
  ];
  if (hasBuzzTab()) {
    const buzzName = fillTerms(CurrentLanguage.Language.terms.buzz);
    tabs.push({
      index: SkillTab.BUZZ,
      text: buzz.title,
      toRender: (
        <Feed
          contextId={skillId}
          contextName={name}
          navigation={navigation}
          shareType={ShareTypes.SPECIFIC_CONTEXT}
          isInsideSkill
          screenProps={{ buzzType: BuzzTypes.NORMAL, buzzName }}
          setAddBuzzButton={setAddBuzzButton}
          scrollPageToTop={scrollToTop}
        />
      ),
    });
  }
  if (hasExploreTab()) {
    tabs.push({
      index: SkillTab.EXPLORE,
      text: explore.title,
      toRender: ApplicationSettingsHelper.isLumettaSearchEnabled ? (
        <ExploreTabNewSearchView skillId={skillId} />
      ) : (
        <ModuleExplorationView
          skillId={skillId}
          navigation={navigation}
          setFilterRef={setFilterRef}
          setFilterCount={setFilterCount}
          showFilter={showFilter}
        />
      ),
    });
  }
  return tabs;
}
