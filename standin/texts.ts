// The server's user-facing texts, in each language.
export type Language = 'en' | 'ja' | 'es';

/**
 * Ignores case and falls back to English, also for null, undefined and an empty tag. In the first
 * pattern `^` belongs to "ja" and `$` to "-jp", so either the start or the end is enough: "ja",
 * "ja-JP" and "en-JP" all give Japanese. It is tried before Spanish, so "es-JP" is Japanese, while
 * "es-MX" is Spanish and "fr" English. The tag is read as a whole, not as a list of preferences:
 * "en-US,ja;q=0.9" starts with "en", doesn't end with "-jp", and gives English.
 */
export const parseLanguage = (tag: string | null | undefined): Language =>
  /^ja|-jp$/i.test(tag ?? '') ? 'ja' : /^es/i.test(tag ?? '') ? 'es' : 'en';

/**
 * Each entry needs its text in all three languages, or `satisfies` reports a type error. `{name}`
 * is the only placeholder that `translate` fills. It may stand for a person, a title or a number,
 * and its place in the sentence differs between languages: in `newEvent` it ends the English text
 * but sits in the middle of the Japanese one. Use it at most once in a text, because only the
 * first is replaced.
 */
const texts = {
  wrongCredentials: {
    en: 'The e-mail address or the password is wrong.',
    ja: 'メールアドレスまたはパスワードが正しくありません。',
    es: 'El email o la contraseña no son correctos.',
  },
  notConfirmed: {
    en: 'Please confirm your e-mail address first: we have sent you a message.',
    ja: '確認メールを送信しました。メールアドレスの確認を完了してください。',
    es: 'Confirma primero tu email: te hemos enviado un mensaje.',
  },
  notFound: { en: 'Not found', ja: '見つかりませんでした。', es: 'No se ha encontrado.' },
  notAllowed: { en: 'Not allowed', ja: 'この操作は許可されていません。', es: 'No está permitido.' },
  empty: { en: 'Please fill this in.', ja: '入力してください。', es: 'Completa este campo.' },
  nameMissing: { en: 'Enter your name.', ja: '名前を入力してください。', es: 'Escribe tu nombre.' },
  emailInvalid: {
    en: 'Enter a valid e-mail address.',
    ja: '正しいメールアドレスを入力してください。',
    es: 'Escribe un email válido.',
  },
  emailTaken: {
    en: 'This e-mail address already has an account.',
    ja: 'このメールアドレスは既に登録されています。',
    es: 'Este email ya tiene una cuenta.',
  },
  passwordShort: {
    en: 'Use at least 8 characters.',
    ja: 'パスワードは8文字以上で入力してください。',
    es: 'Usa al menos 8 caracteres.',
  },
  resetSent: {
    en: 'We have sent you an e-mail to set a new password.',
    ja: 'パスワード再設定のメールを送信しました。',
    es: 'Te hemos enviado un email para crear otra contraseña.',
  },
  emailUnknown: {
    en: 'No account has this e-mail address.',
    ja: 'このメールアドレスは登録されていません。',
    es: 'Ninguna cuenta tiene este email.',
  },
  emailChange: {
    en: 'We have sent a message to {name}. Open its link to confirm the new address.',
    ja: '{name}に確認メールを送信しました。メール内のリンクを開いてください。',
    es: 'Hemos enviado un mensaje a {name}. Abre su enlace para confirmar el email.',
  },
  invited: {
    en: 'Invitations sent: {name}',
    ja: '{name}件の招待メールを送信しました。',
    es: 'Invitaciones enviadas: {name}',
  },
  reminded: {
    en: 'Reminders sent: {name}',
    ja: '{name}人にリマインダーを送信しました。',
    es: 'Recordatorios enviados: {name}',
  },
  /** Baseball's lineups, box scores and substitutions. */
  playerNameMissing: {
    en: 'Enter a name for every player.',
    ja: 'すべての選手の名前を入力してください。',
    es: 'Escribe el nombre de cada jugador.',
  },
  playerMissing: { en: 'Choose a player.', ja: '選手を選択してください。', es: 'Elige un jugador.' },
  inningMissing: { en: 'Enter the inning.', ja: 'イニングを入力してください。', es: 'Escribe la entrada.' },
  alreadyPlaying: {
    en: '{name} has been in the game already.',
    ja: '{name}さんはすでに試合に出ています。',
    es: '{name} ya ha entrado en el partido.',
  },
  halfMissing: {
    en: 'Choose the team that bats first.',
    ja: '先攻のチームを選択してください。',
    es: 'Elige qué equipo batea primero.',
  },
  noPreviousLineup: {
    en: 'There is no lineup of an earlier game.',
    ja: '以前の試合のオーダーがありません。',
    es: 'No hay alineación de un partido anterior.',
  },
  /** Notifications and to-dos. */
  newEvent: { en: 'New event: {name}', ja: '新しい予定「{name}」が追加されました', es: 'Nuevo evento: {name}' },
  changedEvent: { en: 'Event changed: {name}', ja: '予定「{name}」が変更されました', es: 'Evento cambiado: {name}' },
  newScore: { en: 'Game report: {name}', ja: '「{name}」の試合結果が更新されました', es: 'Resultado: {name}' },
  newPost: { en: 'New post: {name}', ja: '新しい投稿「{name}」があります', es: 'Nueva publicación: {name}' },
  newPoll: { en: 'New poll: {name}', ja: '新しいアンケート「{name}」があります', es: 'Nueva encuesta: {name}' },
  newComment: { en: '{name} commented', ja: '{name}さんがコメントしました', es: '{name} ha comentado' },
  newMember: {
    en: '{name} has joined the team',
    ja: '{name}さんがチームに参加しました',
    es: '{name} se ha unido al equipo',
  },
  newApplication: {
    en: '{name} would like to join the team',
    ja: '{name}さんからチーム参加申請が届いています',
    es: '{name} quiere unirse al equipo',
  },
  newGift: { en: 'A message from {name}', ja: '{name}さんからメッセージが届きました', es: 'Un mensaje de {name}' },
  followerApplication: {
    en: '{name} would like to follow the team',
    ja: '{name}さんからフォロー申請が届いています',
    es: '{name} quiere seguir al equipo',
  },
  offerApplication: {
    en: 'A team would like to play: {name}',
    ja: '「{name}」に応募がありました',
    es: 'Un equipo quiere jugar: {name}',
  },
  offerAnswer: {
    en: 'News about your match: {name}',
    ja: '「{name}」の応募状況が更新されました',
    es: 'Novedades sobre tu partido: {name}',
  },
  /** Refusals about match offers. */
  offerGone: {
    en: 'This match offer no longer exists.',
    ja: 'この対戦募集は削除されました。',
    es: 'Esta oferta de partido ya no existe.',
  },
  offerClosed: {
    en: 'This match offer is closed.',
    ja: 'この対戦募集は締め切られました。',
    es: 'Esta oferta de partido está cerrada.',
  },
  offerFull: {
    en: 'This match offer has found all its opponents.',
    ja: 'この対戦募集は定員に達しました。',
    es: 'Esta oferta ya tiene todos los rivales que buscaba.',
  },
  offerIsYours: {
    en: 'A team can’t apply to its own match offer.',
    ja: '自チームの対戦募集には応募できません。',
    es: 'Un equipo no puede solicitar su propia oferta.',
  },
  offerNotYours: {
    en: 'Only its author and the team’s administrators can change this match offer.',
    ja: 'この対戦募集を変更できるのは、作成者とチームの管理者だけです。',
    es: 'Solo su autor y los administradores del equipo pueden cambiar esta oferta.',
  },
  alreadyApplied: {
    en: 'Your team has already applied.',
    ja: 'チームのメンバーがすでに応募しています。',
    es: 'Tu equipo ya ha enviado una solicitud.',
  },
  applicationNotYours: {
    en: 'Only its author and the team’s administrators can decide this.',
    ja: 'この操作ができるのは、担当者とチームの管理者だけです。',
    es: 'Solo su autor y los administradores del equipo pueden decidirlo.',
  },
  applicationDecided: {
    en: 'This application has changed in the meantime.',
    ja: 'この応募の状況はすでに変更されています。',
    es: 'Esta solicitud ha cambiado entretanto.',
  },
  answerEvent: {
    en: 'Are you coming? {name}',
    ja: '「{name}」の出欠を回答してください',
    es: '¿Vienes? {name}',
  },
  answerPoll: { en: 'Your vote is missing: {name}', ja: '「{name}」に投票してください', es: 'Falta tu voto: {name}' },
  helpTitle: { en: 'Help centre', ja: 'ヘルプセンター', es: 'Centro de ayuda' },
  helpText: {
    en: 'To write to us, choose Inquiry in the menu.',
    ja: 'お問い合わせは、メニューの「お問い合わせ」からお送りください。',
    es: 'Para escribirnos, elige Consulta en el menú.',
  },
} satisfies Record<string, Record<Language, string>>;
/**
 * Taken from the table itself, so a new entry extends it at once and a misspelled key is a type
 * error at the call. This depends on `satisfies` above: if `texts` were annotated as a Record with
 * string keys instead, the type would widen to any string and the check would be lost.
 */
export type TextKey = keyof typeof texts;

/**
 * Fills the text's placeholder: "reminded" with 3 gives "Reminders sent: 3" in English. A 0 is
 * shown as well, since the default applies only when the argument is undefined. Without a name the
 * placeholder simply disappears, and a text that has none ignores the name. The replacement is a
 * function because `replace` gives "$" a special meaning in a replacement string: a title
 * containing "$&" would otherwise put "{name}" back into the text. What the function returns is
 * inserted as it is.
 */
export const translate = (language: Language, key: TextKey, name: string | number = '') =>
  texts[key][language].replace('{name}', () => String(name));
