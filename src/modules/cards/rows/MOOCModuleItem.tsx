import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { Module } from '../../../models/module/Module';
import { DashboardModuleCard, dashboardPicture } from './DashboardModuleCard';
import { ModuleCard } from './ModuleCard';
import { ModuleKind } from './ModuleFacts';
import { ModulePicture } from './ModulePicture';
import type { ModuleRowProps } from './ModuleRowProps';
import { ModuleTags } from './ModuleTags';
import { OptionsButton } from './OptionsButton';
import { rowStyles } from './rowStyles';

const poster = { uri: Module.PosterImages.MOOC_MODULE };

/** One course of an outside partner. It looks the same in all lists except the dashboard. */
export function MOOCModuleItem(props: ModuleRowProps) {
  const { moduleData: module, onPress, showUnEnrollButton } = props;
  const { name, moduleImageUrl, moduleTypeImageUrl, completionPercentage } = module;
  if (props.fromDashboard) {
    return (
      <DashboardModuleCard
        name={name}
        picture={
          <ModulePicture
            url={moduleImageUrl}
            poster={ImageAssets.placeholderImage}
            resizeMode="contain"
            style={dashboardPicture}
          />
        }
        completion={completionPercentage}
        onPress={onPress}
      />
    );
  }
  return (
    <ModuleCard
      name={name}
      picture={<ModulePicture url={moduleImageUrl} poster={poster} style={rowStyles.picture} />}
      controls={[
        showUnEnrollButton && completionPercentage !== 100 && (
          <OptionsButton key="options" module={module} onPress={props.onClickContextMenu} />
        ),
      ]}
      completion={completionPercentage}
      onPress={onPress}
    >
      <ModuleTags module={module} compulsoryText={CurrentLanguage.Language.common.compulsoryText} />
      {moduleTypeImageUrl && <ModuleKind logoUrl={moduleTypeImageUrl} name="" />}
    </ModuleCard>
  );
}
