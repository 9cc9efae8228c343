import { AppHelper } from '../../../core/AppHelper';
import { SimpleFileHelper } from '../../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { Module } from '../../../models/module/Module';
import { TextType } from '../../../ui/AppText';
import { batchDate, classroomStatus, isClassroomModuleCompleted, isSurveyDue } from './classroomStatus';
import { DashboardModuleCard, dashboardPicture } from './DashboardModuleCard';
import { ExploreDescription } from './ExploreDescription';
import { ModuleCard } from './ModuleCard';
import { ModuleDescription } from './ModuleDescription';
import { ActivityCount, Facts, ModuleKind, PeopleCount } from './ModuleFacts';
import { ModulePicture } from './ModulePicture';
import { type ModuleRowProps, presentationOf } from './ModuleRowProps';
import { ModuleTags } from './ModuleTags';
import { OptionsButton } from './OptionsButton';
import { rowStyles } from './rowStyles';
import { CompactStatus, StatusLine } from './StatusLine';

const poster = { uri: Module.PosterImages.CLASS_ROOM };

/** One classroom module in a list, with the learner's batch. */
export function ClassRoomModuleItem(props: ModuleRowProps & { showAll?: boolean }) {
  const { moduleData: module, onPress, showUnEnrollButton, showDueInfo, hideModuleInfo } = props;
  const url = SimpleFileHelper.getThumbnailUrl(module.moduleImageUrl);
  const completion = isClassroomModuleCompleted(module) ? 100 : 0;
  const { terms, module: texts } = CurrentLanguage.Language;
  const isStatusShown = !AppHelper.getAppUser().isSPOCClient();
  const presentation = presentationOf(props);

  if (presentation === 'dashboard') {
    return (
      <DashboardModuleCard
        name={module.name}
        picture={<ModulePicture url={url} poster={poster} style={dashboardPicture} />}
        completion={completion}
        onPress={onPress}
      >
        {showDueInfo && isStatusShown && (
          <CompactStatus icon={classroomStatus(module).icon} text={batchDate(module, texts.toBeAnnounced)} />
        )}
      </DashboardModuleCard>
    );
  }

  const card = {
    name: module.name,
    picture: <ModulePicture url={url} poster={poster} style={rowStyles.picture} />,
    onPress,
  };
  const controls = [
    showUnEnrollButton && <OptionsButton key="options" module={module} onPress={props.onClickContextMenu} />,
  ];
  const tags = <ModuleTags module={module} compulsoryText={texts.compulsoryText} />;
  const kind = <ModuleKind logoUrl={module.moduleTypeImageUrl} name={terms.classroomModule} />;
  const status = isStatusShown && <StatusLine {...classroomStatus(module)} />;

  switch (presentation) {
    case 'todo':
      return (
        <ModuleCard {...card} controls={controls} footer={showDueInfo && status}>
          {tags}
        </ModuleCard>
      );
    case 'completed':
      return (
        <ModuleCard
          {...card}
          footer={
            <>
              {status}
              {isSurveyDue(module) && (
                <StatusLine
                  icon={ImageAssets.completed}
                  label={fillTerms(texts.surveyAvailableText)}
                  date=""
                />
              )}
            </>
          }
        >
          {tags}
          {kind}
        </ModuleCard>
      );
    case 'explore':
      return (
        <ModuleCard
          {...card}
          footer={
            <Facts>
              {kind}
              <ActivityCount module={module} showAll={props.showAll} />
            </Facts>
          }
        >
          <ExploreDescription text={module.description} />
        </ModuleCard>
      );
    default:
      return (
        <ModuleCard
          {...card}
          controls={controls}
          completion={completion || undefined}
          footer={
            <>
              <Facts>
                {kind}
                {!hideModuleInfo && <ActivityCount module={module} showAll={props.showAll} />}
                {!hideModuleInfo && module.completedLearnersCount > 0 && (
                  <PeopleCount count={module.completedLearnersCount} />
                )}
              </Facts>
              {status}
            </>
          }
        >
          <ModuleDescription text={module.description} />
          <ModuleTags module={module} textType={TextType.XSNORMAL} />
        </ModuleCard>
      );
  }
}
