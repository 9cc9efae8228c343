import { useEffect } from 'react';
import { AppHelper } from '../../../core/AppHelper';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { Module } from '../../../models/module/Module';
import { TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { useToday } from '../../../ui/useToday';
import { refreshOfflineCopy } from '../../downloads/refreshOfflineCopy';
import { useOfflinePicture } from '../../downloads/useOfflinePicture';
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
import { showModuleDeleteAlert, showModuleLocked } from './selfPacedNotices';
import { selfPacedStatus } from './selfPacedStatus';
import { VersionTag } from './VersionTag';

export interface SelfPacedModuleItemProps extends ModuleRowProps {
  /** Counts all activities, not only those that are left. */
  showAll?: boolean;
  /** Whether the row is in the list of downloaded modules, where the copy can be deleted. */
  fromOffline?: boolean;
  /** Whether the module was downloaded to the device. */
  availableOffline?: boolean;
  /** Called when the downloaded copy was deleted. */
  onModuleRemove?: (moduleId: number) => void;
}

const poster = { uri: Module.PosterImages.SELF_PACED };

const DownloadedMark = () => (
  <AppImage
    fontIcon
    renderOnlyIcon
    source={ImageAssets.downloaded}
    size={24}
    tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
    accessibilityLabel={CurrentLanguage.Language.common.downloadedText}
  />
);

const DeleteButton = ({ moduleData, onModuleRemove }: SelfPacedModuleItemProps) => (
  <AppImage
    fontIcon
    source={ImageAssets.trash}
    size={16}
    tintColor={CurrentTheme.Theme.NEUTRALCOLOR}
    touchBounds={{ top: 12, bottom: 12, left: 7, right: 7 }}
    accessibilityLabel={`${CurrentLanguage.Language.common.deleteText}: ${moduleData.name}`}
    onPress={() => showModuleDeleteAlert(moduleData, onModuleRemove)}
  />
);

export function SelfPacedModuleItem(props: SelfPacedModuleItemProps) {
  const {
    moduleData: module,
    onPress,
    showUnEnrollButton,
    showDueInfo,
    fromOffline,
    availableOffline,
  } = props;
  const url = useOfflinePicture(module.moduleImageUrl);
  useEffect(() => {
    if (availableOffline) void refreshOfflineCopy(module);
  }, [availableOffline, module]);
  useToday();

  const presentation = presentationOf(props);
  const isOpenAnyway = presentation === 'completed' || presentation === 'explore';
  const isLocked = module.isAccessible === false && !isOpenAnyway;
  const press = isLocked ? () => showModuleLocked(module) : onPress;
  const completion = fromOffline ? undefined : module.completionPercentage;
  const { terms, common } = CurrentLanguage.Language;
  const user = AppHelper.getAppUser();
  const isStatusShown = !user.isSPOCClient();
  const progress = selfPacedStatus(module);

  if (presentation === 'dashboard') {
    return (
      <DashboardModuleCard
        name={module.name}
        picture={<ModulePicture url={url} poster={poster} isLocked={isLocked} style={dashboardPicture} />}
        completion={completion}
        onPress={press}
        isLocked={isLocked}
      >
        <VersionTag module={module} hasSpacer />
        {showDueInfo && isStatusShown && <CompactStatus icon={progress.icon} text={progress.note ?? ''} />}
      </DashboardModuleCard>
    );
  }

  const card = {
    name: module.name,
    picture: <ModulePicture url={url} poster={poster} isLocked={isLocked} style={rowStyles.picture} />,
    onPress: press,
    isLocked,
  };
  const options = <OptionsButton key="options" module={module} onPress={props.onClickContextMenu} />;
  const logoUrl = /^https?:\/\//.test(module.moduleTypeImageUrl ?? '') ? module.moduleTypeImageUrl : null;
  const kind = <ModuleKind logoUrl={logoUrl} name={terms.selfPacedModule} />;
  const status = isStatusShown && <StatusLine {...progress} />;

  switch (presentation) {
    case 'todo':
      return (
        <ModuleCard
          {...card}
          completion={completion}
          controls={[fromOffline && <DeleteButton key="delete" {...props} />, showUnEnrollButton && options]}
          footer={showDueInfo && status}
        >
          <ModuleTags module={module} compulsoryText={common.compulsoryText} />
          <VersionTag module={module} hasSpacer />
        </ModuleCard>
      );
    case 'completed':
      return (
        <ModuleCard {...card} completion={completion} footer={status}>
          <ModuleTags module={module} compulsoryText={common.compulsoryText} />
          <VersionTag module={module} />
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
          <VersionTag module={module} hasSpacer />
        </ModuleCard>
      );
    default:
      return (
        <ModuleCard
          {...card}
          completion={completion}
          controls={[
            availableOffline && user.allowOffline() && !PlatformHelper.isiOS() && (
              <DownloadedMark key="downloaded" />
            ),
            showUnEnrollButton && module.completionPercentage < 100 && options,
          ]}
          footer={
            <>
              <Facts>
                {kind}
                {!props.hideModuleInfo && <ActivityCount module={module} showAll={props.showAll} />}
                {!props.hideModuleInfo && !user.isSPOCClient() && (
                  <PeopleCount count={module.completedLearnersCount} />
                )}
              </Facts>
              {status}
            </>
          }
        >
          <ModuleDescription text={module.description} />
          <ModuleTags module={module} textType={TextType.XSNORMAL} />
          <VersionTag module={module} />
        </ModuleCard>
      );
  }
}
