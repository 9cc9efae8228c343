import type { SvgAsset } from '../../core/theme/SvgAssets';

export interface SceneDrawing {
  size: readonly [width: number, height: number];
  /** A module whose one export is the picture. */
  load: () => Promise<object>;
}

/** The large illustrations, each fetched when it is first shown. */
export const scenes = {
  // Empty lists and pages
  collectionEmptySvg: {
    size: [200, 161],
    load: () => import('iblis-react-undraw/dist/components/Bookshelves'),
  },
  emptyApprovalList: {
    size: [220, 139],
    load: () => import('iblis-react-undraw/dist/components/ReviewedDocs'),
  },
  emptyBuzzPostsVIEW: {
    size: [200, 168],
    load: () => import('iblis-react-undraw/dist/components/ThingsToSay'),
  },
  emptyExplorableSkillView: {
    size: [220, 162],
    load: () => import('iblis-react-undraw/dist/components/Knowledge'),
  },
  emptyIltBatches: {
    size: [180, 110],
    load: () => import('iblis-react-undraw/dist/components/OnlineCalendar'),
  },
  emptyReportees: { size: [220, 157], load: () => import('iblis-react-undraw/dist/components/StandOut') },
  emptyResultsInTeams: {
    size: [180, 115],
    load: () => import('iblis-react-undraw/dist/components/MeetTheTeam'),
  },
  emptySearchResultsInTeams: {
    size: [180, 130],
    load: () => import('iblis-react-undraw/dist/components/Searching'),
  },
  emptySearchView: { size: [165, 125], load: () => import('iblis-react-undraw/dist/components/WebSearch') },
  emptySelfEnrollableJourneyList: {
    size: [220, 198],
    load: () => import('iblis-react-undraw/dist/components/Traveling'),
  },
  emptySelfEnrollableJourneyVIEW: {
    size: [200, 159],
    load: () => import('iblis-react-undraw/dist/components/RoadSign'),
  },
  noAssessment: { size: [220, 102], load: () => import('iblis-react-undraw/dist/components/OnlineTest') },
  noEnrollmentsSvg: { size: [220, 154], load: () => import('iblis-react-undraw/dist/components/Learning') },
  noRequestsReceived: {
    size: [150, 136],
    load: () => import('iblis-react-undraw/dist/components/MobileInbox'),
  },
  ojtEmptyView: { size: [240, 132], load: () => import('iblis-react-undraw/dist/components/WorkTogether') },
  notSupported: { size: [240, 138], load: () => import('iblis-react-undraw/dist/components/ProgressiveApp') },
  youtubeUnavailable: {
    size: [180, 118],
    load: () => import('iblis-react-undraw/dist/components/OnlineVideo'),
  },
  proctoredNotAvailable: {
    size: [150, 183],
    load: () => import('iblis-react-undraw/dist/components/AccessDenied'),
  },
  documentLoadVIEW: { size: [190, 114], load: () => import('iblis-react-undraw/dist/components/TextFiles') },
  // Quizzes and assessments
  quizResultVIEW: { size: [190, 176], load: () => import('iblis-react-undraw/dist/components/Celebrating') },
  quizFailVIEW: { size: [190, 146], load: () => import('iblis-react-undraw/dist/components/Raining') },
  scoreCardPass: { size: [190, 170], load: () => import('iblis-react-undraw/dist/components/SuperWoman') },
  scoreCardFail: { size: [190, 140], load: () => import('iblis-react-undraw/dist/components/Researching') },
  quizHurryVIEW: { size: [250, 149], load: () => import('iblis-react-undraw/dist/components/FeelingOfJoy') },
  quizOppsVIEW: { size: [250, 192], load: () => import('iblis-react-undraw/dist/components/Raining') },
  quizProctored: { size: [160, 129], load: () => import('iblis-react-undraw/dist/components/TakingSelfie') },
  accomplishmentVIEW: {
    size: [180, 118],
    load: () => import('iblis-react-undraw/dist/components/HappyNews'),
  },
  disappointmentVIEW: { size: [180, 135], load: () => import('iblis-react-undraw/dist/components/WindyDay') },
  adaptiveAssessmentCompletion: {
    size: [258, 209],
    load: () => import('iblis-react-undraw/dist/components/ToTheMoon'),
  },
  // On-the-job training
  ojtCompleted: { size: [180, 194], load: () => import('iblis-react-undraw/dist/components/Completed') },
  ojtCompletedSmall: { size: [150, 102], load: () => import('iblis-react-undraw/dist/components/Done') },
  ojtOtp: {
    size: [220, 138],
    load: () => import('iblis-react-undraw/dist/components/TwoFactorAuthentication'),
  },
  // Journeys and skills
  startNewJourneyVIEW: {
    size: [120, 96],
    load: () => import('iblis-react-undraw/dist/components/RunnerStart'),
  },
  journeyExploreSkillView: {
    size: [209, 150],
    load: () => import('iblis-react-undraw/dist/components/Adventure'),
  },
  moduleCompletionVIEW: {
    size: [209, 158],
    load: () => import('iblis-react-undraw/dist/components/Certificate'),
  },
  careerAdvancemmentRequest: {
    size: [220, 148],
    load: () => import('iblis-react-undraw/dist/components/CareerDevelopment'),
  },
  // Leaderboard
  giftOpened: { size: [160, 126], load: () => import('iblis-react-undraw/dist/components/GiftBox') },
  leaderboardPointsCongrats1: {
    size: [160, 112],
    load: () => import('iblis-react-undraw/dist/components/HappyAnnouncement'),
  },
  leaderboardPointsCongrats2: {
    size: [140, 143],
    load: () => import('iblis-react-undraw/dist/components/Party'),
  },
  leaderboardPointsCongrats3: {
    size: [150, 152],
    load: () => import('iblis-react-undraw/dist/components/HappyFeeling'),
  },
  leaderboardPointsCongrats4: {
    size: [160, 108],
    load: () => import('iblis-react-undraw/dist/components/ICanFly'),
  },
  sadHuman: { size: [130, 129], load: () => import('iblis-react-undraw/dist/components/InThought') },
  // Home and search
  creatorEconomyWidgetIcon: {
    size: [120, 96],
    load: () => import('iblis-react-undraw/dist/components/ContentCreator'),
  },
  newSearchBannerImage: {
    size: [150, 155],
    load: () => import('iblis-react-undraw/dist/components/JustBrowsing'),
  },
  attendanceSuccess: { size: [150, 125], load: () => import('iblis-react-undraw/dist/components/Verified') },
  attendanceFail: { size: [150, 104], load: () => import('iblis-react-undraw/dist/components/Cancel') },
  updateVIEW: { size: [150, 109], load: () => import('iblis-react-undraw/dist/components/Upgrade') },
} satisfies { [Name in SvgAsset]?: SceneDrawing };
