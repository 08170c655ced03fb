/** The routes of each kind's page and forms. */
export const entryRoutes = {
  Shot: { detail: 'shot', add: 'addShot', edit: 'editShot' },
  Draw: { detail: 'draw', add: 'addDraw', edit: 'editDraw' },
  FaceOff: { detail: 'faceOff', add: 'addFaceOff', edit: 'editFaceOff' },
  GroundBall: { detail: 'groundBall', add: 'addGroundBall', edit: 'editGroundBall' },
  Possession: { detail: 'possession', add: 'addPossession', edit: 'editPossession' },
  Intercept: { detail: 'intercept', add: 'addIntercept', edit: 'editIntercept' },
  Clear: { detail: 'clear', add: 'addClear', edit: 'editClear' },
  Foul: { detail: 'foul', add: 'addFoul', edit: 'editFoul' },
} as const;
