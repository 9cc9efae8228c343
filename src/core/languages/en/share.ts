export const shareTexts = {
  chatSent: 'Message sent',
  copyLinkFailure: 'There’s no link to share yet.',
  copyLinkSuccess: 'Link copied',
  creationBuzzFailure: 'Your post couldn’t be added to {term_buzz_1}. Please try again.',
  forwardMessageFailure: 'Your chats couldn’t be loaded. Please try again.',
  selectOptionToShare: 'Please choose who to share this with.',
  shareArtifact: 'I found this %artifactType% helpful. Have a look.',
  shareExternal: 'Share outside the app',
  shareModule: 'I found this {term_module_1} helpful. Have a look.',
  shareOnBuzz: 'Share in {term_buzz_1}',
  shareOnChat: 'Share in chat',
  shareOnLinkedIn: 'Share on LinkedIn',
};
