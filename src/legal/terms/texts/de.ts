/*
 * Holds the German terms, built as a constant when the module is first imported. Each inner array
 * is one paragraph: headings are a single strong piece, the title a single center piece, and
 * clauses under section 10 mostly start with a bold letter and label followed by plain text. Where
 * an address or the name of a policy falls inside a sentence, the sentence is cut there and
 * continues in the next string. Reordering pieces therefore breaks the grammar, and reordering
 * paragraphs breaks the references between sections.
 */
import { center, links, strong, type Wording } from '../../wording';

/**
 * The article stands in the plain string before a bold name, as in 'nach Maßgabe der ' or '
 * erlaubt. … nicht die ', so a policy name of another gender means changing those strings as well.
 * Clause 10.k applies when the award exceeds the last written offer, and then pays the larger of
 * award and 1,000 dollars: with an offer of 700, an award of 900 pays 1,000, one of 1,200 pays
 * 1,200, and one of 600 falls outside the clause. 10.l hangs on that same case for legal fees, and
 * shares with 10.j the exception for a claim found „mutwillig“.
 */
export const de: Wording = [
  [center('KESTRAVEL-NUTZUNGSBEDINGUNGEN')],
  [
    strong(
      'BITTE BEACHTE: NACH ABSCHNITT 10 MUSST DU STREITIGKEITEN MIT UNS IN EINEM INDIVIDUELLEN, VERBINDLICHEN SCHIEDSVERFAHREN BEILEGEN. ER BESCHRÄNKT, WAS DU VOR GERICHT VERLANGEN UND WIE LANGE DU ANSPRÜCHE GELTEND MACHEN KANNST, UND SCHLIESST SAMMELVERFAHREN AUS.',
    ),
  ],
  [
    'Diese Vereinbarung besteht zwischen dir und Halvorn samt verbundenen Unternehmen (zusammen „HVT“, „wir“ oder „uns“). Sie gilt für Kestravel, unseren Store mit Apps für dein Speichergerät, einschließlich der zugehörigen Software, Webseiten und Onlinedienste (die „Dienste“).',
  ],
  [
    strong(
      'INDEM DU DIESE VEREINBARUNG ANNIMMST ODER DIE DIENSTE NUTZT, ERKENNST DU SIE UND DIE IN ABSCHNITT 5 GENANNTE HVT-DATENSCHUTZERKLÄRUNG ALS VERBINDLICH AN. WENN DU NICHT EINVERSTANDEN BIST, NUTZE DIE DIENSTE NICHT.',
    ),
  ],
  [
    'Wir können diese Vereinbarung ändern. Über wesentliche Änderungen informieren wir dich vor ihrem Inkrafttreten; nutzt du die Dienste danach weiter, nimmst du sie an. Um die Dienste zu nutzen, musst du mindestens 18 Jahre alt oder an deinem Wohnort volljährig sein.',
  ],
  [strong('1. NUTZUNG DER DIENSTE UND IHRE GRENZEN')],
  [
    'Solange du diese Vereinbarung einhältst, gewähren wir dir eine persönliche, beschränkte, nicht ausschließliche Lizenz, die Dienste mit einem unserer Speichergeräte zu nutzen, das dir gehört oder zu dem du eingeladen wurdest. Du darfst diese Lizenz nicht übertragen.',
  ],
  [
    'Mit den Diensten kannst du Apps für dein Speichergerät finden, installieren und nutzen. Manche Apps stammen von uns, andere von Dritten. Für eine App können zusätzlich eigene Bedingungen gelten.',
  ],
  [
    'Du darfst die Dienste nicht nutzen, um gegen Gesetze zu verstoßen, Rechte Dritter zu verletzen, Schadsoftware zu verbreiten oder unbefugt in ein System einzudringen. Du darfst die Dienste nicht stören, kopieren, weiterverkaufen oder zurückentwickeln, soweit das Gesetz dies nicht ausdrücklich erlaubt.',
  ],
  [strong('2. RECHTE, DIE BEI UNS UND UNSEREN LIZENZGEBERN VERBLEIBEN')],
  [
    'Die Dienste werden lizenziert, nicht verkauft. Wir und unsere Lizenzgeber behalten alle Rechte daran, die dir diese Vereinbarung nicht ausdrücklich einräumt. Deine eigenen Dateien gehören weiterhin dir.',
  ],
  [strong('3. GERÄTE ANDERER HERSTELLER')],
  [
    'Zur Nutzung der Dienste benötigst du unter Umständen ein Telefon, einen Computer oder ein anderes Gerät eines anderen Herstellers. Für solche Geräte sind wir nicht verantwortlich, und wir sichern nicht zu, dass die Dienste mit jedem von ihnen funktionieren.',
  ],
  [strong('4. UPDATES')],
  [
    'Wir können die Dienste und die Apps auf deinem Speichergerät aktualisieren, auch automatisch und ohne Ankündigung. Ein Update kann Funktionen hinzufügen, ändern oder entfernen. Diese Vereinbarung gilt für jedes Update.',
  ],
  [strong('5. REGISTRIERUNG, PERSONENBEZOGENE DATEN, ZAHLUNG UND STEUERN')],
  [
    'Zur Nutzung der Dienste benötigst du ein Konto, dessen Angaben du richtig und aktuell halten musst. Wir erheben Daten über dein Konto, dein Gerät und deine Nutzung der Dienste nach Maßgabe der ',
    strong('HVT-Datenschutzerklärung'),
    ', nachzulesen unter ',
    links.privacyStatement,
    '. Aktivierst du eine App eines anderen Anbieters, übermitteln wir ihm die Daten, die die App benötigt, soweit es die ',
    strong('HVT-Datenschutzerklärung'),
    ' erlaubt. Für seinen Umgang mit den Daten gilt seine eigene Richtlinie und nicht die ',
    strong('HVT-Datenschutzerklärung'),
    '.',
  ],
  [
    'Manche Apps sind kostenpflichtig. Zahlungen wickelt ein externer Zahlungsdienstleister zu seinen eigenen Bedingungen ab. Käufe sind endgültig, sofern das Gesetz oder das Angebot nichts anderes bestimmt.',
  ],
  [
    'Du trägst alle Steuern und Abgaben auf deine Käufe und deine Nutzung der Dienste, ausgenommen Steuern auf unsere Einkünfte.',
  ],
  [strong('6. DEINE ANMELDEDATEN')],
  [
    'Halte deinen Benutzernamen und dein Passwort geheim. Du bist dafür verantwortlich, was mit deinem Konto geschieht. Benachrichtige uns unverzüglich, wenn du glaubst, dass jemand es ohne deine Erlaubnis genutzt hat.',
  ],
  [strong('7. INHALTE UND DIENSTE DRITTER')],
  [
    'Die Dienste können zu Inhalten, Apps und Diensten Dritter führen, die wir weder kontrollieren noch uns zu eigen machen. Wir gehen Hinweisen auf Rechtsverletzungen nach und können bei wiederholten Verstößen Konten schließen, nach Maßgabe der ',
    strong('HVT-Urheberrechtsrichtlinie'),
    ', nachzulesen unter ',
    links.copyright,
    '.',
  ],
  [
    'Wir entscheiden, welche Apps Dritter angeboten werden, und können jede von ihnen jederzeit einschränken oder zurückziehen. Wir sichern nicht zu, dass eine App verfügbar bleibt.',
  ],
  [strong('8. KEINE GEWÄHRLEISTUNG')],
  [
    'SOWEIT GESETZLICH ZULÄSSIG, WERDEN DIE DIENSTE „WIE BESEHEN“ UND „WIE VERFÜGBAR“ BEREITGESTELLT. WIR ÜBERNEHMEN KEINE AUSDRÜCKLICHE ODER STILLSCHWEIGENDE GEWÄHRLEISTUNG, AUCH NICHT FÜR MARKTGÄNGIGKEIT, EIGNUNG FÜR EINEN BESTIMMTEN ZWECK ODER NICHTVERLETZUNG VON RECHTEN.',
  ],
  [
    'WIR SICHERN NICHT ZU, DASS DIE DIENSTE UNTERBRECHUNGSFREI, SICHER ODER FEHLERFREI SIND. BEWAHRE EINE GESONDERTE KOPIE DEINER DATEIEN AUF. DEINE GESETZLICHEN VERBRAUCHERRECHTE BLEIBEN UNBERÜHRT.',
  ],
  [strong('9. HAFTUNGSBESCHRÄNKUNG')],
  [
    'SOWEIT GESETZLICH ZULÄSSIG, HAFTEN WIR UND UNSERE LIZENZGEBER NICHT FÜR MITTELBARE SCHÄDEN, BEGLEIT- ODER FOLGESCHÄDEN, DATENVERLUST ODER ENTGANGENEN GEWINN AUFGRUND DER DIENSTE.',
  ],
  [
    'UNSERE GESAMTHAFTUNG IST AUF DEN BETRAG BESCHRÄNKT, DEN DU IN DEN ZWÖLF MONATEN VOR DEM ANSPRUCH FÜR DIE DIENSTE GEZAHLT HAST, ODER AUF 25 US-DOLLAR, FALLS DIES MEHR IST. EINE GESETZLICH NICHT BESCHRÄNKBARE HAFTUNG BLEIBT UNBERÜHRT.',
  ],
  [strong('10. STREITIGKEITEN UND SCHIEDSVERFAHREN')],
  [
    strong('a. Streitigkeiten.'),
    ' Eine „Streitigkeit“ ist jeder Anspruch und jede Meinungsverschiedenheit zwischen dir und uns über die Dienste oder diese Vereinbarung, gleich aus welchem Rechtsgrund. ',
    strong(
      'ANSPRÜCHE WEGEN DER GÜLTIGKEIT ODER VERLETZUNG VON RECHTEN DES GEISTIGEN EIGENTUMS SIND KEINE STREITIGKEITEN.',
    ),
  ],
  [
    strong('b. Anzeige einer Streitigkeit.'),
    ' Wer eine Streitigkeit vorbringt, muss der anderen Seite zunächst schriftlich Namen, Anschrift, Sachverhalt und Forderung mitteilen. Schreibe an unsere Rechtsabteilung unter der Anschrift auf der Verpackung deines Geräts. Beide Seiten versuchen dann 60 Tage lang, sich gütlich zu einigen.',
  ],
  [
    strong('c. Verbindliches Schiedsverfahren.'),
    ' Über eine Streitigkeit, die so nicht beigelegt wird, entscheidet ein neutraler Schiedsrichter. ',
    strong(
      'DU UND WIR VERZICHTEN AUF DAS RECHT, EINE STREITIGKEIT VON EINEM RICHTER ODER VON GESCHWORENEN ENTSCHEIDEN ZU LASSEN.',
    ),
    ' Der Schiedsspruch ist endgültig und kann von jedem zuständigen Gericht vollstreckt werden.',
  ],
  [
    strong('d. Geringfügige Forderungen.'),
    ' Du kannst eine Streitigkeit stattdessen vor das an deinem Wohnort für geringfügige Forderungen zuständige Gericht bringen, wenn sie dessen Voraussetzungen erfüllt.',
  ],
  [
    strong(
      'e. FRIST. SOWEIT GESETZLICH ZULÄSSIG, MUSS EIN ANSPRUCH INNERHALB EINES JAHRES AB DEM TAG GELTEND GEMACHT WERDEN, AN DEM DIES ERSTMALS MÖGLICH WAR. DANACH IST ER AUSGESCHLOSSEN.',
    ),
  ],
  [
    strong(
      'f. KEINE SAMMELVERFAHREN. JEDE STREITIGKEIT WIRD EINZELN ENTSCHIEDEN. WEDER DU NOCH WIR DÜRFEN EINE SAMMEL- ODER VERBANDSKLAGE ODER EIN SOLCHES SCHIEDSVERFAHREN EINLEITEN ODER DARAN TEILNEHMEN.',
    ),
  ],
  [
    strong('g. Regeln und Verfahren.'),
    ' Das Schiedsverfahren richtet sich nach den Verbraucherregeln der Schiedsstelle, die unter ',
    links.arbitration,
    ' veröffentlicht sind und gelten, soweit sie mit diesem Abschnitt vereinbar sind.',
  ],
  [
    strong('h. Einleitung eines Schiedsverfahrens.'),
    ' Fülle den Schiedsantrag aus, erhältlich unter ',
    links.arbitration,
    '. Sende ein Exemplar an uns und eines an die Geschäftsstelle der Schiedsstelle, genannt unter ',
    links.arbitration,
    ' (samt Antragsgebühr).',
  ],
  [
    strong('i. Verhandlungen.'),
    ' Verhandelt wird per Telefon oder Video oder, wenn der Schiedsrichter es für nötig hält, persönlich in der Nähe deines Wohnorts. Beide Seiten können eine Entscheidung nach Aktenlage vereinbaren.',
  ],
  [
    strong('j. Gebühren.'),
    ' Wir zahlen die Gebühren der Schiedsstelle und des Schiedsrichters und erstatten deine Antragsgebühr, es sei denn, der Schiedsrichter hält deinen Anspruch für mutwillig.',
  ],
  [
    strong('k. Schiedsspruch über unserem letzten Angebot.'),
    ' Spricht dir der Schiedsrichter mehr zu als unser letztes schriftliches Angebot, zahlen wir dir den zugesprochenen Betrag oder 1.000 US-Dollar, je nachdem, was höher ist.',
  ],
  [
    strong('l. Anwaltskosten.'),
    ' Im Fall von Abschnitt 10.k tragen wir auch deine angemessenen Anwaltskosten. Unsere eigenen verlangen wir nicht von dir, es sei denn, der Schiedsrichter hält deinen Anspruch für mutwillig.',
  ],
  [
    strong('m. Widerspruch.'),
    ' Du kannst diesem Abschnitt innerhalb von 30 Tagen nach der erstmaligen Annahme dieser Vereinbarung uns gegenüber schriftlich widersprechen. Die übrige Vereinbarung bleibt dann in Kraft.',
  ],
  [
    strong('n. Teilunwirksamkeit.'),
    ' Ist Abschnitt 10.f für eine Streitigkeit nicht durchsetzbar, entscheidet über sie ein Gericht. Ist ein anderer Teil dieses Abschnitts nicht durchsetzbar, gilt der Rest weiter.',
  ],
  [strong('11. STAATLICHE NUTZER')],
  [
    'Die Dienste sind kommerzielle, auf private Kosten entwickelte Computersoftware. Behörden der Vereinigten Staaten und jedes anderen Staates erhalten nur die Rechte, die diese Vereinbarung allen Nutzern einräumt.',
  ],
  [strong('12. AUSFUHRKONTROLLE')],
  [
    'Du musst die für die Dienste geltenden Ausfuhr- und Sanktionsvorschriften einhalten. Du darfst die Dienste nicht in Ländern nutzen und nicht an Länder oder Personen weitergeben, für die diese Vorschriften es verbieten.',
  ],
  [strong('13. FREISTELLUNG')],
  [
    'Soweit gesetzlich zulässig, stellst du uns von Ansprüchen Dritter einschließlich angemessener Rechtskosten frei, die entstehen, weil du bei der Nutzung der Dienste gegen diese Vereinbarung oder das Gesetz verstoßen hast.',
  ],
  [strong('14. BEENDIGUNG')],
  [
    'Du kannst diese Vereinbarung jederzeit beenden, indem du deine Apps deaktivierst und die Dienste nicht mehr nutzt. Wir können deinen Zugang sperren oder beenden, wenn du gegen diese Vereinbarung verstößt oder wir die Dienste einstellen.',
  ],
  ['Endet die Vereinbarung, so endet auch deine Lizenz. Die Abschnitte 2, 5, 8 bis 10, 13, 14 und 17 gelten fort.'],
  [strong('15. OPEN-SOURCE-KOMPONENTEN')],
  [
    'Die Dienste enthalten Open-Source-Software unter eigenen Lizenzen. Gewährt dir eine solche Lizenz mehr Rechte als diese Vereinbarung, geht sie vor.',
  ],
  [strong('16. SUPPORT UND FEEDBACK')],
  [
    'Hilfe zu den Diensten findest du unter ',
    links.support,
    '. Bei einer App eines anderen Anbieters wende dich bitte an diesen. Ideen und Feedback, die du uns sendest, dürfen wir frei und unentgeltlich verwenden.',
  ],
  [strong('17. ALLGEMEINE BESTIMMUNGEN')],
  [
    'Dies ist die gesamte Vereinbarung zwischen dir und uns über die Dienste. Ist ein Teil davon nicht durchsetzbar, bleibt der Rest in Kraft. Üben wir ein Recht nicht aus, verzichten wir nicht darauf. Du darfst diese Vereinbarung nicht übertragen; wir dürfen sie auf einen Rechtsnachfolger übertragen. Sie unterliegt dem Recht an unserem Sitz, ohne dir den Schutz des zwingenden Rechts an deinem Wohnort zu entziehen.',
  ],
  ['Letzte Aktualisierung: Juli 2018'],
];
