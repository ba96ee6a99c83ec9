/*
 * Builds the French terms of use for the app store as plain data: an outer array in reading order,
 * with an inner array for each title, heading or paragraph. A paragraph is either a single piece
 * or a run of plain strings, strong() calls and entries of the shared links object that read as
 * one continuous sentence. The center and strong helpers run while the module loads, so the
 * wording module must be initialised by then. The result is one exported array shared by its
 * importers, so changing it in place would affect each of them.
 */
import { center, links, strong, type Wording } from '../../wording';

export const fr: Wording = [
  [center('CONDITIONS D’UTILISATION DE KESTRAVEL')],
  [
    strong(
      'ATTENTION\u00a0: L’ARTICLE 10 VOUS OBLIGE À RÉGLER VOS LITIGES AVEC NOUS PAR VOIE D’ARBITRAGE INDIVIDUEL ET CONTRAIGNANT. IL LIMITE CE QUE VOUS POUVEZ DEMANDER À UN TRIBUNAL AINSI QUE LE DÉLAI POUR AGIR, ET EXCLUT LES ACTIONS COLLECTIVES.',
    ),
  ],
  [
    'Le présent contrat est conclu entre vous et Halvorn et ses sociétés affiliées (ensemble «\u00a0HVT\u00a0» ou «\u00a0nous\u00a0»). Il porte sur Kestravel, notre boutique d’applications pour votre appareil de stockage, ainsi que sur les logiciels, pages web et services en ligne qui s’y rattachent (les «\u00a0Services\u00a0»).',
  ],
  [
    strong(
      'EN ACCEPTANT LE PRÉSENT CONTRAT OU EN UTILISANT LES SERVICES, VOUS ACCEPTEZ D’ÊTRE LIÉ PAR CELUI-CI ET PAR LA DÉCLARATION DE CONFIDENTIALITÉ DE HVT VISÉE À L’ARTICLE 5. À DÉFAUT, N’UTILISEZ PAS LES SERVICES.',
    ),
  ],
  [
    'Nous pouvons modifier le présent contrat. Nous vous informerons des modifications importantes avant leur entrée en vigueur, et vous les acceptez en utilisant les Services par la suite. Pour utiliser les Services, vous devez avoir au moins 18\u00a0ans ou être majeur dans votre lieu de résidence.',
  ],
  [strong('1. UTILISATION DES SERVICES ET RESTRICTIONS')],
  [
    'Tant que vous respectez le présent contrat, nous vous concédons une licence personnelle, limitée et non exclusive d’utilisation des Services avec l’un de nos appareils de stockage que vous possédez ou auquel vous avez été invité. Cette licence est incessible.',
  ],
  [
    'Les Services vous permettent de trouver, d’installer et d’utiliser des applications pour votre appareil de stockage. Certaines sont éditées par nous, d’autres par des tiers. Une application peut être assortie de ses propres conditions, qui s’ajoutent aux présentes.',
  ],
  [
    'Il est interdit d’utiliser les Services pour enfreindre la loi, porter atteinte aux droits d’autrui, diffuser des logiciels malveillants ou accéder à un système sans autorisation. Il est interdit de perturber, copier ou revendre les Services ou d’en faire l’ingénierie inverse, sauf dans la mesure expressément permise par la loi.',
  ],
  [strong('2. DROITS RÉSERVÉS PAR NOUS ET NOS CONCÉDANTS')],
  [
    'Les Services sont concédés sous licence et non vendus. Nos concédants et nous-mêmes conservons tous les droits que le présent contrat ne vous accorde pas expressément. Vos fichiers restent les vôtres.',
  ],
  [strong('3. APPAREILS D’AUTRES FABRICANTS')],
  [
    'L’utilisation des Services peut nécessiter un téléphone, un ordinateur ou un autre appareil d’un fabricant tiers. Nous ne sommes pas responsables de ces appareils et ne garantissons pas que les Services fonctionneront avec chacun d’eux.',
  ],
  [strong('4. MISES À JOUR')],
  [
    'Nous pouvons mettre à jour les Services et les applications de votre appareil de stockage, y compris automatiquement et sans préavis. Une mise à jour peut ajouter, modifier ou supprimer des fonctions. Le présent contrat s’applique à toute mise à jour.',
  ],
  [strong('5. INSCRIPTION, DONNÉES PERSONNELLES, PAIEMENT ET TAXES')],
  [
    'L’utilisation des Services nécessite un compte, dont vous devez tenir les informations à jour. Nous collectons des données sur votre compte, votre appareil et votre utilisation des Services conformément à la ',
    strong('Déclaration de confidentialité de HVT'),
    ', consultable à l’adresse ',
    links.privacyStatement,
    '. Lorsque vous activez l’application d’un éditeur tiers, nous lui communiquons les données dont elle a besoin, comme le permet la ',
    strong('Déclaration de confidentialité de HVT'),
    '. L’usage que cet éditeur fait des données relève de sa propre politique et non de la ',
    strong('Déclaration de confidentialité de HVT'),
    '.',
  ],
  [
    'Certaines applications sont payantes. Les paiements sont traités par un prestataire externe selon ses propres conditions. Les achats sont définitifs, sauf disposition contraire de la loi ou de l’offre.',
  ],
  [
    'Les taxes et droits dus sur vos achats et sur votre utilisation des Services sont à votre charge, à l’exception des impôts sur nos revenus.',
  ],
  [strong('6. VOS IDENTIFIANTS')],
  [
    'Gardez secrets votre nom d’utilisateur et votre mot de passe. Vous êtes responsable de l’usage fait de votre compte. Prévenez-nous sans délai si vous pensez qu’il a été utilisé sans votre autorisation.',
  ],
  [strong('7. CONTENUS ET SERVICES DE TIERS')],
  [
    'Les Services peuvent renvoyer vers des contenus, applications et services de tiers, que nous ne contrôlons ni ne cautionnons. Nous donnons suite aux notifications de contrefaçon et pouvons fermer les comptes des récidivistes, conformément à la ',
    strong('Politique de HVT en matière de droit d’auteur'),
    ', consultable à l’adresse ',
    links.copyright,
    '.',
  ],
  [
    'Nous choisissons les applications tierces proposées et pouvons les restreindre ou les retirer à tout moment. Nous ne garantissons pas qu’une application restera disponible.',
  ],
  [strong('8. ABSENCE DE GARANTIE')],
  [
    'DANS LA MESURE PERMISE PAR LA LOI, LES SERVICES SONT FOURNIS «\u00a0EN L’ÉTAT\u00a0» ET «\u00a0SELON DISPONIBILITÉ\u00a0». NOUS N’ACCORDONS AUCUNE GARANTIE, EXPRESSE OU IMPLICITE, NOTAMMENT DE QUALITÉ MARCHANDE, D’ADÉQUATION À UN USAGE PARTICULIER OU D’ABSENCE DE CONTREFAÇON.',
  ],
  [
    'NOUS NE GARANTISSONS PAS QUE LES SERVICES SERONT ININTERROMPUS, SÛRS OU EXEMPTS D’ERREURS. CONSERVEZ UNE COPIE DISTINCTE DE VOS FICHIERS. LES DROITS QUE LA LOI VOUS RECONNAÎT EN TANT QUE CONSOMMATEUR NE SONT PAS AFFECTÉS.',
  ],
  [strong('9. LIMITATION DE RESPONSABILITÉ')],
  [
    'DANS LA MESURE PERMISE PAR LA LOI, NI NOUS NI NOS CONCÉDANTS NE RÉPONDONS DES DOMMAGES INDIRECTS, ACCESSOIRES OU CONSÉCUTIFS, NI DES PERTES DE DONNÉES OU DE BÉNÉFICES, DÉCOULANT DES SERVICES.',
  ],
  [
    'NOTRE RESPONSABILITÉ TOTALE EST LIMITÉE AUX SOMMES QUE VOUS AVEZ PAYÉES POUR LES SERVICES AU COURS DES DOUZE MOIS PRÉCÉDANT LA RÉCLAMATION, OU À 25\u00a0DOLLARS AMÉRICAINS SI CE MONTANT EST SUPÉRIEUR. RIEN DANS LES PRÉSENTES NE LIMITE UNE RESPONSABILITÉ QUE LA LOI INTERDIT DE LIMITER.',
  ],
  [strong('10. LITIGES ET ARBITRAGE')],
  [
    strong('a. Litiges.'),
    ' Un «\u00a0Litige\u00a0» désigne toute réclamation ou tout différend entre vous et nous concernant les Services ou le présent contrat, quel qu’en soit le fondement juridique. ',
    strong(
      'LES RÉCLAMATIONS RELATIVES À LA VALIDITÉ OU À LA VIOLATION DE DROITS DE PROPRIÉTÉ INTELLECTUELLE NE SONT PAS DES LITIGES.',
    ),
  ],
  [
    strong('b. Notification d’un Litige.'),
    ' La partie qui soulève un Litige doit d’abord écrire à l’autre en indiquant son nom, son adresse, les faits et sa demande. Écrivez à notre service juridique à l’adresse figurant sur l’emballage de votre appareil. Les parties s’efforcent ensuite pendant 60\u00a0jours de parvenir à un règlement amiable.',
  ],
  [
    strong('c. Arbitrage contraignant.'),
    ' Tout Litige non réglé de cette manière est tranché par un arbitre neutre. ',
    strong('VOUS ET NOUS RENONÇONS AU DROIT DE FAIRE TRANCHER UN LITIGE PAR UN JUGE OU UN JURY.'),
    ' La sentence est définitive et tout tribunal compétent peut en ordonner l’exécution.',
  ],
  [
    strong('d. Petits litiges.'),
    ' Vous pouvez aussi porter un Litige devant la juridiction des petits litiges de votre lieu de résidence, s’il en remplit les conditions.',
  ],
  [
    strong(
      'e. DÉLAI. DANS LA MESURE PERMISE PAR LA LOI, TOUTE ACTION DOIT ÊTRE ENGAGÉE DANS L’ANNÉE SUIVANT LE JOUR OÙ ELLE POUVAIT L’ÊTRE POUR LA PREMIÈRE FOIS. PASSÉ CE DÉLAI, ELLE EST PRESCRITE.',
    ),
  ],
  [
    strong(
      'f. EXCLUSION DES ACTIONS COLLECTIVES. CHAQUE LITIGE EST TRANCHÉ INDIVIDUELLEMENT. NI VOUS NI NOUS NE POUVONS ENGAGER OU REJOINDRE UNE ACTION OU UN ARBITRAGE COLLECTIF OU REPRÉSENTATIF.',
    ),
  ],
  [
    strong('g. Règlement et procédure.'),
    ' L’arbitrage est soumis au règlement applicable aux consommateurs de l’organisme d’arbitrage, publié à l’adresse ',
    links.arbitration,
    ' et applicable dans la mesure où il est compatible avec le présent article.',
  ],
  [
    strong('h. Introduction d’un arbitrage.'),
    ' Remplissez la demande d’arbitrage disponible à l’adresse ',
    links.arbitration,
    '. Adressez-nous un exemplaire et envoyez-en un autre au bureau de l’organisme indiqué à l’adresse ',
    links.arbitration,
    ' (avec les frais de dépôt).',
  ],
  [
    strong('i. Audiences.'),
    ' L’audience se tient par téléphone ou visioconférence, ou en personne près de votre domicile si l’arbitre l’estime nécessaire. Les parties peuvent convenir d’une décision sur pièces.',
  ],
  [
    strong('j. Frais.'),
    ' Nous prenons en charge les frais de l’organisme et les honoraires de l’arbitre et vous remboursons les frais de dépôt, sauf si l’arbitre juge votre demande abusive.',
  ],
  [
    strong('k. Sentence supérieure à notre dernière offre.'),
    ' Si l’arbitre vous accorde plus que notre dernière offre écrite, nous vous versons le montant accordé ou 1\u00a0000\u00a0dollars américains, le plus élevé étant retenu.',
  ],
  [
    strong('l. Honoraires d’avocat.'),
    ' Dans le cas prévu à l’article 10.k, nous prenons aussi en charge vos honoraires d’avocat raisonnables. Nous ne vous réclamerons pas les nôtres, sauf si l’arbitre juge votre demande abusive.',
  ],
  [
    strong('m. Droit de refus.'),
    ' Vous pouvez refuser le présent article en nous écrivant dans les 30\u00a0jours suivant votre première acceptation du contrat. Le reste du contrat demeure alors en vigueur.',
  ],
  [
    strong('n. Divisibilité.'),
    ' Si l’article 10.f est inapplicable à un Litige, celui-ci est tranché par un tribunal. Si une autre partie du présent article est inapplicable, le reste continue de s’appliquer.',
  ],
  [strong('11. UTILISATEURS PUBLICS')],
  [
    'Les Services sont des logiciels commerciaux développés sur fonds privés. Les administrations des États-Unis, comme celles de tout autre État, ne disposent que des droits que le présent contrat accorde à tout utilisateur.',
  ],
  [strong('12. CONTRÔLE DES EXPORTATIONS')],
  [
    'Vous devez respecter les lois sur les exportations et les sanctions applicables aux Services. Vous ne pouvez ni les utiliser dans un pays ni les transmettre à un pays ou à une personne lorsque ces lois l’interdisent.',
  ],
  [strong('13. INDEMNISATION')],
  [
    'Dans la mesure permise par la loi, vous nous indemniserez des réclamations de tiers, y compris des frais de justice raisonnables, résultant de votre violation du présent contrat ou de la loi lors de l’utilisation des Services.',
  ],
  [strong('14. RÉSILIATION')],
  [
    'Vous pouvez résilier le présent contrat à tout moment en désactivant vos applications et en cessant d’utiliser les Services. Nous pouvons suspendre ou supprimer votre accès si vous violez le contrat ou si nous mettons fin aux Services.',
  ],
  ['La fin du contrat entraîne celle de votre licence. Les articles 2, 5, 8 à 10, 13, 14 et 17 restent applicables.'],
  [strong('15. COMPOSANTS OPEN SOURCE')],
  [
    'Les Services contiennent des logiciels open source soumis à leurs propres licences. Lorsqu’une telle licence vous accorde plus de droits que le présent contrat, elle prévaut.',
  ],
  [strong('16. ASSISTANCE ET COMMENTAIRES')],
  [
    'Vous trouverez de l’aide sur les Services à l’adresse ',
    links.support,
    '. Pour une application tierce, adressez-vous à son éditeur. Nous pouvons utiliser librement et sans contrepartie les idées et commentaires que vous nous envoyez.',
  ],
  [strong('17. DISPOSITIONS GÉNÉRALES')],
  [
    'Le présent contrat constitue l’intégralité de l’accord entre vous et nous concernant les Services. Si l’une de ses stipulations est inapplicable, les autres restent en vigueur. Le fait de ne pas exercer un droit ne vaut pas renonciation de notre part. Vous ne pouvez pas céder le contrat\u00a0; nous pouvons le céder à un successeur. Il est régi par le droit du lieu de notre siège social, sans vous priver de la protection des dispositions impératives de votre lieu de résidence.',
  ],
  ['Dernière mise à jour\u00a0: juillet 2018'],
];
